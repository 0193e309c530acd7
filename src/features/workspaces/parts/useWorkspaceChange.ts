import { statusOf } from '@/data/connection/failure';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { useOneAction } from './useOneAction';

/** Somebody else was faster, or the user has lost the right: the page needs a refresh. */
const CHANGED_ELSEWHERE = [403, 404, 409];

type Options = { reload: () => Promise<void>; failureTitle: string; tryAgain: string };

type Change<T> = {
  call: () => Promise<T>;
  success: string;
  /** Runs in place of the reload. */
  followUp?: (answer: T) => unknown;
};

/** Sends one change at a time, shows whether it worked, and reloads the page. */
export function useWorkspaceChange({ reload, failureTitle, tryAgain }: Options) {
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

export type ChangeWorkspace = ReturnType<typeof useWorkspaceChange>['change'];
