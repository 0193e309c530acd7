import { createContext, useContext } from 'react';
import { Toast } from './Toast';
import type { ShownToast } from './toast-control';

export const ShownToastContext = createContext<{ toast: ShownToast | null; press: () => void } | null>(null);

/** Rendered in each window too: a toast beneath an open window couldn't be seen. */
export function ToastLayer() {
  const shown = useContext(ShownToastContext);
  if (!shown?.toast) return null;
  return <Toast key={shown.toast.id} toast={shown.toast} onPress={shown.press} />;
}
