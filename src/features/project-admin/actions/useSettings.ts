/*
 * Saves one project setting at a time through the review store and reports the result. Both
 * setters share save, which turns a failure into an alert and doesn't rethrow.
 */
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import type { ReviewSettings } from '../store/review-store';

/** Changes the project's settings for approval and its reminder. */
export function useSettings() {
  const { review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  async function save(settings: ReviewSettings, done: string): Promise<void> {
    try {
      await review.saveSettings(settings);
      hapticFeedback.success();
      toast(done);
    } catch (error) {
      alert(t('projectAdmin.title'), error);
    }
  }

  return {
    async toggleApproval(requireTaskApproval: boolean) {
      if (screen.get().approvalSaving) return;
      screen.set({ approvalSaving: true });
      // True picks the text under projectAdmin.approval.enabled, false the one under disabled.
      const done = t(`projectAdmin.approval.${requireTaskApproval ? 'enabled' : 'disabled'}`);
      await save({ requireTaskApproval }, done);
      // Runs after a failed save too, because save catches the error; otherwise the switch would
      // stay locked.
      screen.set({ approvalSaving: false });
    },

    saveReminderHours(reviewReminderHours: number) {
      // An unchanged value sends nothing. Without a loaded copy the left side is undefined, so the
      // value is saved.
      if (review.copy.get()?.project.reviewReminderHours === reviewReminderHours) return;
      void save({ reviewReminderHours }, t('projectAdmin.reviewReminder.saved'));
    },
  };
}
