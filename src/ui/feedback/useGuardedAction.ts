import { useState } from 'react';
import { createState } from '@/data/state';
import { useStore } from '../hooks/useStore';
import { useAppAlert } from './AppAlertProvider';
import { useAppLoader } from './AppLoaderProvider';
import type { LoaderType } from './loader-types';
import { userErrorMessage } from './user-error-message';

export type Question = {
  title: string;
  message: string;
  cancel: string;
  confirm: string;
  isDestructive?: boolean;
};

export type GuardedAction = {
  /** Asked first. Without a question the action runs at once. */
  question?: Question;
  /** Runs after the question, to ask for a PIN for instance. If it resolves to false or null, nothing happens. */
  permit?: () => Promise<unknown>;
  /** The look of the busy overlay. Without it there is no overlay: the screen should show `isBusy`. */
  loader?: LoaderType;
  /**
   * The change and the reload after it, so that the overlay covers both. The reload must not reject: the user
   * would be told that the change has failed.
   */
  work: () => Promise<unknown>;
  /** The alert if `work` fails. Its `message` is the fallback that `userErrorMessage` gets. */
  failure: AlertTexts;
  /** Texts for particular errors, in place of `failure`. */
  explain?: (error: unknown) => AlertTexts | null;
};

type AlertTexts = { title: string; message: string };

/** Runs one action at a time, after its question, and tells what went wrong. */
export function useGuardedAction() {
  const showAlert = useAppAlert();
  const runBusy = useAppLoader();
  const [state] = useState(() => createState({ isBusy: false }));
  const isBusy = useStore(state, (value) => value.isBusy);

  async function start({ permit, loader, work, failure, explain }: GuardedAction) {
    if (state.get().isBusy) return;
    state.set({ isBusy: true });
    const carryOut = async () => {
      if (permit && !(await permit())) return;
      await (loader ? runBusy(loader, work) : work());
    };
    const tell = (error: unknown) => {
      const { title, message } = explain?.(error) ?? {
        title: failure.title,
        message: userErrorMessage(error, failure.message),
      };
      showAlert(title, message);
    };
    await carryOut()
      .catch(tell)
      .finally(() => state.set({ isBusy: false }));
  }

  function run(action: GuardedAction) {
    const { question } = action;
    if (state.get().isBusy) return;
    if (!question) return void start(action);
    showAlert(question.title, question.message, [
      { text: question.cancel, style: 'cancel' },
      {
        text: question.confirm,
        style: question.isDestructive ? 'destructive' : 'default',
        onPress: () => void start(action),
      },
    ]);
  }

  return { isBusy, run, isBusyNow: () => state.get().isBusy };
}
