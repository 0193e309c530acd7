import { useState } from 'react';
import { api } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';

export type BlockerAction = 'block' | 'resolve' | 'extend';
export type BlockerText = { note: string; extraDays: number | null };

export const blockerTextOf = ({ blockedNote, blockedExtraDays }: Task): BlockerText => ({
  note: blockedNote ?? '',
  extraDays: blockedExtraDays || null,
});

type Options = { task: Task; onUpdated: (task: Task) => void; onDone: () => void };

/** Sends what was decided in the sheet. A success closes it, a failure leaves it as it is. */
export function useBlocker({ task, onUpdated, onDone }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [running, setRunning] = useState<BlockerAction | null>(null);

  const toastOf = (action: BlockerAction) => {
    if (action === 'block') return t('taskBlocker.toast.sent');
    if (action === 'resolve') return t('taskBlocker.toast.resolved');
    return t('taskBlocker.toast.extended', { days: task.blockedExtraDays });
  };

  /** What wasn't typed goes along as the server has it: others may have changed it since the sheet opened. */
  async function block(typed: Partial<BlockerText>): Promise<Task | null> {
    const isWhole = typed.note !== undefined && typed.extraDays !== undefined;
    const now = isWhole ? task : await patiently(() => api.getTask(task._id));
    const { note, extraDays } = { ...blockerTextOf(now), ...typed };
    if (note.trim()) return api.taskBlocker(task._id, 'block', { note: note.trim(), extraDays });
    // Somebody has resolved it meanwhile: the form has to show that its note is gone.
    onUpdated(now);
    showAlert(t('taskBlocker.title'), t('taskBlocker.noteRequired'));
    return null;
  }

  async function run(action: BlockerAction, typed: Partial<BlockerText> = {}) {
    setRunning(action);
    const sending = action === 'block' ? block(typed) : api.taskBlocker(task._id, action);
    await sending
      .then((answer) => answer && succeed(action, answer))
      .catch((error) => {
        hapticFeedback.warning();
        showAlert(t('taskBlocker.title'), error);
      });
    setRunning(null);
  }

  function succeed(action: BlockerAction, answer: Task) {
    hapticFeedback.success();
    showToast(toastOf(action));
    onUpdated(answer);
    onDone();
  }

  return { run, running };
}
