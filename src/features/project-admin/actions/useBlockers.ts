/*
 * Sends a decision about one blocked entry and tells the user how it went. The request, the
 * feedback and the reload of the review run in that order inside whileBusy. A failed request ends
 * with an alert, and then neither the toast nor the reload follows.
 */
import { api, type ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, userErrorMessage } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import { whileBusy } from './busy';

/** Marks a task as no longer blocked, or gives it the extra days that were asked for. */
export function useBlockers() {
  const { review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  return async (entry: ReviewEntry, action: 'resolve' | 'extend') => {
    // One busy entry is enough to ignore the press, even if it is a different entry.
    if (screen.get().busy.size > 0) return;
    await whileBusy(screen, entry, async () => {
      try {
        await api.taskBlocker(entry._id, action);
      } catch (error) {
        hapticFeedback.warning();
        alert(t('projectAdmin.title'), userErrorMessage(error, t('projectAdmin.quickEdit.error')));
        return;
      }
      hapticFeedback.success();
      toast(
        action === 'extend'
          ? t('projectAdmin.blocker.extended', { days: entry.blockedExtraDays })
          : t('projectAdmin.blocker.resolved'),
      );
      await review.loadReview();
    });
  };
}
