import { after } from '@/platform/clock';

type Actions = {
  /** Resolves once the task exists. */
  submit: (name: string) => unknown;
  /** Closes this row, but no other one that was opened since. */
  close: () => void;
  /** The user has left the row, with this name in it. */
  dismiss: (name: string) => void;
  fail: (error: unknown) => void;
  showBusy: (busy: boolean) => void;
  refocus: () => void;
  /** Whether any part of the app shows an alert, which takes the focus. */
  isAlertOpen: () => boolean;
};

const PRESS_MS = 50;

/** The rules of one create row: what closes it, and when a lost focus is ignored. */
export function createRowRules(actions: () => Actions) {
  let isBusy = false;
  let isPressing = false;
  // The alert after a failure takes the focus. That must not open the question whether to save.
  let hasFailed = false;
  let stopWaiting = () => {};

  return {
    async submit(text: string) {
      const name = text.trim();
      isPressing = false;
      if (!name || isBusy) return;
      isBusy = true;
      actions().showBusy(true);
      try {
        await actions().submit(name);
        actions().close();
      } catch (error) {
        hasFailed = true;
        actions().fail(error);
      } finally {
        isBusy = false;
        actions().showBusy(false);
      }
    },

    cancel() {
      isPressing = false;
      if (!isBusy) actions().close();
    },

    /** Pressing one of the row's buttons takes the focus from the field, but doesn't leave the row. */
    pressBegins() {
      stopWaiting();
      isPressing = true;
    },

    /** If no button was pressed after all, the field gets the focus back. */
    pressEnds() {
      stopWaiting = after(PRESS_MS, () => {
        if (!isPressing) return;
        isPressing = false;
        actions().refocus();
      });
    },

    /** The user touches the field or types in it. */
    resume() {
      hasFailed = false;
    },

    handleBlur(text: string) {
      if (!isBusy && !isPressing && !hasFailed && !actions().isAlertOpen()) actions().dismiss(text.trim());
    },
  };
}
