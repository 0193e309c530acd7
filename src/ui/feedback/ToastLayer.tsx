import { createContext, useContext } from 'react';
import { Toast } from './Toast';
import type { ShownToast } from './toast-control';

export const ShownToastContext = createContext<{ toast: ShownToast | null; press: () => void } | null>(null);

/** Draws the current toast. Each `Modal` contains a `ToastLayer` too, since it hides toasts beneath it. */
export function ToastLayer() {
  const shown = useContext(ShownToastContext);
  if (!shown?.toast) return null;
  return <Toast key={shown.toast.id} toast={shown.toast} onPress={shown.press} />;
}
