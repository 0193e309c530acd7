import { api, type ReviewEntry } from '@/data/api';
import { NoAnswer } from '@/data/connection/exchange';
import { withEntry } from '@/data/state';
import type { ConsoleValue } from '../ConsoleContext';
import { approvable, entryKey, submissionKey } from '../rules/entries';
import type { Draft } from '../store/console-state';
import { dropDraft } from './composer';

/** Approves the entry. With a `draft` it is sent back for changes instead. */
export function reviewEntry(entry: ReviewEntry, draft?: Draft): Promise<unknown> {
  const review = {
    action: draft ? 'request_changes' : 'approve',
    note: draft?.note.trim(),
    // Work that was reopened and submitted again needs another approval.
    revision: Date.parse(String(entry.submittedAt)),
  } as const;
  return entry.kind === 'checklistItem'
    ? api.reviewChecklistItem(String(entry.checklistId), entry.itemId ?? entry._id, review)
    : api.reviewTask(entry._id, { ...review, items: draft?.items });
}

/**
 * Approves the seen entries, except those that were meanwhile sent back, withdrawn or submitted again.
 * Returns how many were approved, and the last failure.
 */
export async function approveSeen(
  { review, screen }: Pick<ConsoleValue, 'review' | 'screen'>,
  seen: readonly ReviewEntry[],
): Promise<{ count: number; failure?: unknown }> {
  let count = 0;
  let failure: unknown;
  const pending = await review.readPending().catch((error) => {
    failure = error;
  });
  for (const entry of pending ? approvable(seen, pending, screen.get().unanswered) : []) {
    try {
      await reviewEntry(entry);
      count += 1;
      dropDraft(screen, entryKey(entry));
    } catch (error) {
      failure = error;
      if (!(error instanceof NoAnswer)) continue;
      screen.set(({ unanswered }) => ({ unanswered: withEntry(unanswered, submissionKey(entry)) }));
    }
  }
  return { count, failure };
}
