import { after } from '@/platform/clock';
import type { IconName } from '@/ui/icons';
import { wording } from './alert-rules';

export type ToastOptions = {
  /** How many milliseconds the toast stays before it fades out. */
  duration?: number;
  icon?: IconName;
  actionLabel?: string;
  /** Makes the whole toast pressable. */
  onPress?: () => unknown;
};

export type ToastRequest = ToastOptions & { message: string; detail: string };

export type ShownToast = ToastRequest & { id: number; leaving: boolean };

const DEFAULT_DURATION = 1800;
export const EXIT_DURATION = 180;

/** Decides when the one toast comes and goes, and calls `draw` at every change. */
export function createToastControl(draw: (toast: ShownToast | null) => void) {
  let lastId = 0;
  let cancelTimer = () => {};

  const hide = () => {
    cancelTimer();
    draw(null);
  };

  /** Returns a function that hides this toast early. */
  const show = (message: string, detail: unknown = '', options: ToastOptions = {}): (() => void) => {
    cancelTimer();
    lastId += 1;
    const toast = { ...options, message, detail: wording(detail), id: lastId, leaving: false };
    draw(toast);
    cancelTimer = after(options.duration || DEFAULT_DURATION, () => {
      draw({ ...toast, leaving: true });
      cancelTimer = after(EXIT_DURATION, hide);
    });
    return () => {
      if (toast.id === lastId) hide();
    };
  };

  return { show, hide, stop: () => cancelTimer() };
}
