import { after } from '@/platform/clock';

type Actions = {
  /** Resolves once the task exists. */
  submit: (name: string) => unknown;
  /** Ends the row, and no other. */
  close: () => void;
  /** The user has turned away from the row, with this name in it. */
  dismiss: (name: string) => void;
  fail: (error: unknown) => void;
  showBusy: (busy: boolean) => void;
  refocus: () => void;
  /** An alert of any other part of the app has taken the focus. */
  isAlertOpen: () => boolean;
};

const PRESS_MS = 50;

/** The rules of one create row: what ends it, and when leaving its field means nothing. */
export function createRowRules(actions: () => Actions) {
  let isBusy = false;
  let isPressing = false;
  // The alert of a failure takes the focus, and must not give way to the question whether to save.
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

    /** A finger on the row's buttons takes the focus from the field. */
    pressBegins() {
      stopWaiting();
      isPressing = true;
    },

    /** If nothing was pressed after all, the field goes on where it was. */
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
