/*
 * Opens the edit layer for an entry and saves changed fields of a task. The quickSaving flag lets
 * one save run at a time, and a press during it is ignored. After a successful update the open
 * layer is patched first, then the review is reloaded while the flag is still set.
 */
import { api, type ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, userErrorMessage } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import { dueOn } from '../overdue/due-dates';

type Fields = Pick<ReviewEntry, 'priority' | 'dueDate' | 'startDate'>;

/** Changes a task's priority or dates with one press. */
export function useQuickEdit() {
  const { review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  async function saveQuick(entry: ReviewEntry, fields: Fields): Promise<void> {
    if (screen.get().quickSaving) return;
    screen.set({ quickSaving: true });
    try {
      await api.quickUpdateTask(entry._id, fields);
      hapticFeedback.success();
      toast(t('projectAdmin.quickEdit.saved'));
      // The layer keeps the entry it was opened with, so the saved fields are merged into it here.
      // If it was closed or shows another entry by now, the empty object changes nothing.
      screen.set(({ layer }) =>
        layer?.kind === 'edit' && layer.entry._id === entry._id
          ? { layer: { ...layer, entry: { ...layer.entry, ...fields } } }
          : {},
      );
      await review.loadReview();
    } catch (error) {
      hapticFeedback.warning();
      alert(t('projectAdmin.quickEdit.title'), userErrorMessage(error, t('projectAdmin.quickEdit.error')));
    }
    screen.set({ quickSaving: false });
  }

  return {
    saveQuick,
    saveDueDay: (entry: ReviewEntry, day: Date) => saveQuick(entry, dueOn(day, entry)),
    openQuickEdit(entry: ReviewEntry) {
      hapticFeedback.light();
      screen.set({ layer: { kind: 'edit', entry } });
    },
  };
}
