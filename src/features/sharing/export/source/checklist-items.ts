import type { ChecklistDetail } from '@/data/api';
import type { ChecklistItem, ChecklistProgressEntry } from '@/data/records';
import { identityOf } from '../payload/tasks';
import type { Row } from './types';

type Answer = Partial<ChecklistDetail>;

const revisionOf = (revision: unknown): number => Number(revision) || 1;

/** The ticks that were set in the checklist's current mode; those of an earlier mode don't count. */
function currentEntries({ modeInfo, progress }: Answer): ChecklistProgressEntry[] {
  const isCurrent =
    progress?.mode === modeInfo?.completionMode &&
    revisionOf(progress?.revision) === revisionOf(modeInfo?.completionRevision);
  return isCurrent ? (progress?.items ?? []) : [];
}

/** The rows of a checklist with their current ticks. Archived rows are left out. */
export function checklistItems(answer: Answer): Row[] {
  const items: ChecklistItem[] = (answer.checklist ?? (answer as { items?: ChecklistItem[] })).items ?? [];
  const done = new Map(currentEntries(answer).map((entry) => [String(entry.itemId), entry.done]));
  return items
    .filter((item) => !item.isArchived)
    .map((item) => ({ text: item.text || '', done: Boolean(done.get(identityOf(item)) ?? item.done) }));
}
