import { api, type ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';
import { entryKey } from '../rules/entries';
import { type Draft, NOTHING_SELECTED } from '../store/console-state';
import { whileBusy } from './busy';
import { dropDraft } from './composer';

/** Approves the entry, or with a draft sends it back. */
function reviewEntry(entry: ReviewEntry, draft?: Draft): Promise<unknown> {
  const review = {
    action: draft ? 'request_changes' : 'approve',
    note: draft?.note.trim(),
    revision: entry.revisionCount,
  } as const;
  return entry.kind === 'checklistItem'
    ? api.reviewChecklistItem(String(entry.checklistId), entry.itemId ?? entry._id, review)
    : api.reviewTask(entry._id, { ...review, items: draft?.items });
}

/** What a reviewer decides about submitted work. */
export function useReviewing() {
  const { review, screen } = useConsole();
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  const decide = (entry: ReviewEntry, draft?: Draft) =>
    whileBusy(screen, entry, async () => {
      try {
        await reviewEntry(entry, draft);
      } catch (error) {
        hapticFeedback.warning();
        alert(t('projectAdmin.title'), error);
        return;
      }
      hapticFeedback.success();
      toast(t(draft ? 'taskReview.toast.changesRequested' : 'taskReview.toast.approved'));
      dropDraft(screen, entryKey(entry));
      await review.loadReview();
    });

  return {
    approve: (entry: ReviewEntry) => void decide(entry),

    requestChanges(entry: ReviewEntry, draft: Draft) {
      if (draft.note.trim()) void decide(entry, draft);
      else alert(t('projectAdmin.title'), t('taskReview.noteRequired'));
    },

    /** One after another. What is refused stays in the list. */
    async approveSelected() {
      const { selectedKeys, bulkApproving } = screen.get();
      const chosen = (review.copy.get()?.pending ?? []).filter((entry) => selectedKeys.has(entryKey(entry)));
      if (bulkApproving || chosen.length === 0) return;
      screen.set({ bulkApproving: true });
      let count = 0;
      for (const entry of chosen) {
        await reviewEntry(entry).then(
          () => {
            count += 1;
            dropDraft(screen, entryKey(entry));
          },
          () => undefined,
        );
      }
      const failed = chosen.length - count;
      if (failed > 0) {
        hapticFeedback.warning();
        alert(t('projectAdmin.title'), t('projectAdmin.bulk.partial', { ok: count, failed }));
      } else {
        hapticFeedback.success();
        toast(t('projectAdmin.bulk.done', { count }));
      }
      screen.set({ bulkApproving: false, ...NOTHING_SELECTED });
      await review.loadReview();
    },
  };
}
