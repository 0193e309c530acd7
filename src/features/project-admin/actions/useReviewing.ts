/*
 * Carries out approvals, single or in bulk, and requests for changes. Single decisions run inside
 * whileBusy for their entry, while the bulk approval has its own bulkApproving flag. Both kinds of
 * approval go through approveSeen and judge the outcome by the count it returns. The review is
 * reloaded only after something was decided.
 */
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import { entryKey } from '../rules/entries';
import { type Draft, NOTHING_SELECTED } from '../store/console-state';
import { approveSeen, reviewEntry } from './approving';
import { whileBusy } from './busy';
import { dropDraft } from './composer';

/** What a reviewer decides about submitted work. */
export function useReviewing() {
  const { review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  const tellFailure = (failure: unknown) => {
    hapticFeedback.warning();
    alert(t('projectAdmin.title'), failure);
  };
  const tellSuccess = (text: string) => {
    hapticFeedback.success();
    toast(text);
  };
  const partial = (ok: number, failed: number) => t('projectAdmin.bulk.partial', { ok, failed });

  const sendBack = (entry: ReviewEntry, draft: Draft) =>
    whileBusy(screen, entry, async () => {
      try {
        await reviewEntry(entry, draft);
      } catch (error) {
        tellFailure(error);
        return;
      }
      tellSuccess(t('taskReview.toast.changesRequested'));
      // Dropped only after the request succeeded, so that a failure leaves the written note in
      // place for another try.
      dropDraft(screen, entryKey(entry));
      await review.loadReview();
    });

  return {
    approve: (entry: ReviewEntry) =>
      void whileBusy(screen, entry, async () => {
        const { count, failure } = await approveSeen({ review, screen }, [entry]);
        // If approveSeen gives no failure of its own, the alert reports 0 approved and 1 failed.
        if (count === 0) return tellFailure(failure ?? partial(0, 1));
        tellSuccess(t('taskReview.toast.approved'));
        await review.loadReview();
      }),

    requestChanges(entry: ReviewEntry, draft: Draft) {
      // A note made of spaces alone counts as missing.
      if (draft.note.trim()) void sendBack(entry, draft);
      else alert(t('projectAdmin.title'), t('taskReview.noteRequired'));
    },

    async approveSelected() {
      const { selectedKeys, bulkApproving } = screen.get();
      // Selected keys are matched against the pending list as it is now, so a key whose entry has
      // left that list is passed over.
      const chosen = (review.copy.get()?.pending ?? []).filter((entry) => selectedKeys.has(entryKey(entry)));
      if (bulkApproving || chosen.length === 0) return;
      screen.set({ bulkApproving: true });
      const { count } = await approveSeen({ review, screen }, chosen);
      // With 5 chosen and a count of 3, failed is 2 and the alert reports 3 and 2.
      const failed = chosen.length - count;
      if (failed > 0) tellFailure(partial(count, failed));
      else tellSuccess(t('projectAdmin.bulk.done', { count }));
      // The selection is cleared after a partial failure as well.
      screen.set({ bulkApproving: false, ...NOTHING_SELECTED });
      if (count > 0) await review.loadReview();
    },
  };
}
