import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { AlertDialog } from './AlertDialog';
import { type AlertButton, type AlertRequest, prepareAlert } from './alert-rules';
import { ShownToastContext, ToastLayer } from './ToastLayer';
import { createToastControl, type ShownToast, type ToastOptions } from './toast-control';

type ShowAlert = (title: string, message?: unknown, buttons?: AlertButton[]) => void;
type ShowToast = (message: string, detail?: unknown, options?: ToastOptions) => () => void;

const AlertContext = createContext<ShowAlert | null>(null);
const ToastContext = createContext<ShowToast | null>(null);
const OpenAlertContext = createContext<() => boolean>(() => false);

export function AppAlertProvider({ children }: { children: ReactNode }) {
  // A closed alert is kept, so that the dialog still has its texts while it fades.
  const [alert, setAlert] = useState<{ request: AlertRequest; open: boolean; id: number } | null>(null);
  const [toast, setToast] = useState<ShownToast | null>(null);
  // Created once, so that `showAlert` and `toasts.show` never change: screens may keep them.
  const [toasts] = useState(() => createToastControl(setToast));
  const [shown] = useState(() => ({ isOpen: false }));
  const [isAlertOpen] = useState(() => () => shown.isOpen);
  const [showAlert] = useState((): ShowAlert => {
    return (title, message, buttons) => {
      shown.isOpen = true;
      setAlert((last) => ({
        request: prepareAlert(title, message, buttons),
        open: true,
        id: (last?.id ?? 0) + (last?.open ? 0 : 1),
      }));
    };
  });

  useEffect(() => toasts.stop, [toasts]);

  const close = () => {
    shown.isOpen = false;
    setAlert((current) => current && { ...current, open: false });
  };

  const choose = async (button: AlertButton) => {
    // A second tap on a fading dialog chooses nothing.
    if (!alert?.open) return;
    close();
    await button.onPress?.();
  };

  const pressToast = () => {
    toasts.hide();
    toast?.onPress?.();
  };

  return (
    <AlertContext value={showAlert}>
      <ToastContext value={toasts.show}>
        <ShownToastContext value={{ toast, press: pressToast }}>
          <OpenAlertContext value={isAlertOpen}>{children}</OpenAlertContext>
          {alert && (
            // A new dialog for each opening: browsers put the newest window on top.
            <AlertDialog
              key={alert.id}
              request={alert.request}
              open={alert.open}
              onChoose={choose}
              onClose={close}
            />
          )}
          <ToastLayer />
        </ShownToastContext>
      </ToastContext>
    </AlertContext>
  );
}

export function useAppAlert(): ShowAlert {
  const showAlert = useContext(AlertContext);
  if (!showAlert) throw new Error('useAppAlert, AppAlertProvider içinde kullanılmalıdır.');
  return showAlert;
}

/**
 * Returns a function that says whether an alert is open now. Ask it in `onBlur`: an opening alert takes the
 * focus, and then the user hasn't left the field.
 */
export const useIsAlertOpen = (): (() => boolean) => useContext(OpenAlertContext);

export function useAppToast(): ShowToast {
  const showToast = useContext(ToastContext);
  if (!showToast) throw new Error('useAppToast, AppAlertProvider içinde kullanılmalıdır.');
  return showToast;
}
