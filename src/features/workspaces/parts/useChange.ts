import { statusOf } from '@/data/connection/failure';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { useOneAction } from './useOneAction';

/** Somebody else was quicker, or the right is gone: the page should show how things stand. */
const CHANGED_ELSEWHERE = [403, 404, 409];

type Options = { reload: () => Promise<void>; failureTitle: string; tryAgain: string };

type Change<T> = {
  call: () => Promise<T>;
  success: string;
  /** In place of the reload. */
  followUp?: (answer: T) => unknown;
};

/** Changes that reach the server one at a time, tell how they went, and show what has become of the page. */
export function useChange({ reload, failureTitle, tryAgain }: Options) {
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const { busy, run } = useOneAction();

  const change = <T>({ call, success, followUp = reload }: Change<T>): Promise<boolean> =>
    run('change', {
      call,
      done: (answer) => {
        showToast(success);
        return followUp(answer);
      },
      failed: async (error) => {
        tellFailure(failureTitle, error, tryAgain);
        if (CHANGED_ELSEWHERE.includes(statusOf(error))) await reload();
      },
    });
  return { isBusy: busy !== '', change };
}

export type ChangeWorkspace = ReturnType<typeof useChange>['change'];
