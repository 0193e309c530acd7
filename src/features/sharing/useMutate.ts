import { useState } from 'react';
import { statusOf } from '@/data/connection/failure';
import { createState } from '@/data/state';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import { shareErrorKey } from './errors';

/** The running action, so that its own button can show it. */
export type ActionKind = 'other' | 'editor' | 'invite' | 'save' | 'transfer';

/** The user may have lost the right, or the resource is gone: the sheet and the screen behind are out of date. */
const CHANGED_ELSEWHERE = [403, 404, 409];

type Options = { canShare: boolean; reload: () => Promise<void>; onChanged: () => void };

/** Runs the sheet's actions one at a time. */
export function useMutate({ canShare, reload, onChanged }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [running] = useState(() => createState<{ kind: ActionKind | null }>({ kind: null }));
  const busy = useStore(running, (state) => state.kind);

  const tellFailure = (error: unknown) =>
    showAlert(t('resourceShare.errors.actionFailed'), t(shareErrorKey(error)));

  /** Runs `work`, during which no other action starts. Returns false if another one is running already. */
  async function alone(kind: ActionKind, work: () => Promise<boolean>): Promise<boolean> {
    if (running.get().kind) return false;
    running.set({ kind });
    try {
      return await work();
    } finally {
      running.set({ kind: null });
    }
  }

  const refresh = async () => {
    await reload();
    onChanged();
  };

  /** Sends a change to the server. On success it shows the message and refreshes the lists. */
  async function mutate(
    action: () => Promise<unknown>,
    successMessage: string,
    kind: ActionKind = 'other',
  ): Promise<boolean> {
    if (!canShare) return false;
    return alone(kind, async () => {
      try {
        await action();
      } catch (error) {
        tellFailure(error);
        if (CHANGED_ELSEWHERE.includes(statusOf(error))) await refresh();
        return false;
      }
      showToast(successMessage);
      await refresh();
      return true;
    });
  }

  return { busy, isBusyNow: () => running.get().kind !== null, alone, mutate, tellFailure };
}
