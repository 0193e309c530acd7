import { useState } from 'react';
import { api } from '@/data/api';
import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';

export type BlockerAction = 'block' | 'resolve' | 'extend';
export type BlockerText = { note: string; extraDays: number | null };

type Options = { task: Task; onUpdated: (task: Task) => void; onClose: () => void };

/** Sends what was decided in the sheet. A success closes it, a failure leaves it as it is. */
export function useBlocker({ task, onUpdated, onClose }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const [running, setRunning] = useState<BlockerAction | null>(null);

  const toastOf = (action: BlockerAction) => {
    if (action === 'block') return t('taskBlocker.toast.sent');
    if (action === 'resolve') return t('taskBlocker.toast.resolved');
    return t('taskBlocker.toast.extended', { days: task.blockedExtraDays });
  };

  async function run(action: BlockerAction, { note, extraDays }: Partial<BlockerText> = {}) {
    const text = note?.trim() ?? '';
    if (action === 'block' && !text) {
      showAlert(t('taskBlocker.title'), t('taskBlocker.noteRequired'));
      return;
    }
    setRunning(action);
    try {
      const answer = await api.taskBlocker(task._id, action, { note: text, extraDays });
      hapticFeedback.success();
      showToast(toastOf(action));
      onUpdated(answer);
      onClose();
    } catch (error) {
      hapticFeedback.warning();
      showAlert(t('taskBlocker.title'), error);
    }
    setRunning(null);
  }

  return { run, running };
}
