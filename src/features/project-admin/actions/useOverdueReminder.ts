/*
 * Asks for confirmation, then requests reminders for the given overdue entries and reloads the
 * review. The reminding flag in the screen state covers the request and the reload, and both
 * functions return early while it is set or when the list is empty.
 */
import { api, type ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, userErrorMessage } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import { isFiltered } from '../rules/entries';
import { remindedText, tasksToRemind } from '../rules/reminding';

/** Reminds the people of overdue tasks. */
export function useOverdueReminder() {
  const { projectId, review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  async function remindOverdue(entries: readonly ReviewEntry[]): Promise<void> {
    // Checked again here because time passes between the question and the press that confirms it,
    // and because callers can also use this function without the question.
    if (entries.length === 0 || screen.get().reminding) return;
    screen.set({ reminding: true });
    try {
      const ids = tasksToRemind(entries, isFiltered(screen.get().filters));
      const result = await api.remindOverdueTasks(projectId, ids);
      toast(remindedText(result, t));
      // A request that succeeds but reminds nobody still shows its toast, only with the warning
      // haptic.
      if (result.reminded > 0) hapticFeedback.success();
      else hapticFeedback.warning();
      await review.loadReview();
    } catch (error) {
      hapticFeedback.warning();
      alert(t('projectAdmin.title'), userErrorMessage(error, t('projectAdmin.remind.error')));
    }
    // Reached after a failure too, since the catch doesn't rethrow.
    screen.set({ reminding: false });
  }

  return {
    remindOverdue,
    askToRemind(entries: readonly ReviewEntry[]) {
      if (entries.length === 0 || screen.get().reminding) return;
      const message = t('projectAdmin.remind.confirmMessage', { count: entries.length });
      alert(t('projectAdmin.remind.confirmTitle'), message, [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('projectAdmin.remind.send'), onPress: () => remindOverdue(entries) },
      ]);
    },
  };
}
