import { createContext, useContext } from 'react';
import { Toast } from './Toast';
import type { ShownToast } from './toast-control';

export const ShownToastContext = createContext<{ toast: ShownToast | null; press: () => void } | null>(null);

/** Each window draws the toast over its content: what lies beneath a window can't be seen. */
export function ToastLayer() {
  const shown = useContext(ShownToastContext);
  if (!shown?.toast) return null;
  return <Toast key={shown.toast.id} toast={shown.toast} onPress={shown.press} />;
}
