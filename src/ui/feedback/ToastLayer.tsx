import { createContext, useContext } from 'react';
import { Toast } from './Toast';
import type { ShownToast } from './toast-control';

export const ShownToastContext = createContext<{ toast: ShownToast | null; press: () => void } | null>(null);

/** Draws the current toast. Each `Modal` has a layer of its own: a toast beneath it couldn't be seen. */
export function ToastLayer() {
  const shown = useContext(ShownToastContext);
  if (!shown?.toast) return null;
  return <Toast key={shown.toast.id} toast={shown.toast} onPress={shown.press} />;
}
