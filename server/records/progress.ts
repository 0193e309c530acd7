/*
 * Reports how far a checklist is: an entry for each unarchived item, and a `team` list of who has
 * ticked what. Both come from the same filtered items, so an archived item counts in neither.
 */
import type { Viewer } from '../rules/viewer.ts';
import type { Checklist, Item } from '../store/types.ts';
import { showCompletion } from './checklist.ts';

/** How far a checklist is. Every unarchived item has an entry, unticked ones too. */
export function showProgress(viewer: Viewer, checklist: Checklist) {
  const items = checklist.items.filter((item) => !item.isArchived);
  return {
    mode: checklist.completionMode,
    revision: checklist.completionRevision,
    items: items.map((item) => showEntry(viewer, checklist, item)),
    team: teamOf(viewer, items),
  };
}

export const showEntry = (viewer: Viewer, checklist: Checklist, item: Item) => ({
  itemId: item.id,
  ...showCompletion(viewer, checklist, item),
  reviewState: item.review.state,
  reviewNote: item.review.note,
  reviewSubmissionNote: item.review.submissionNote,
});

/**
 * Turns the completions around, from people by item to items by person. If `u1` ticked item `a` at
 * nine and `b` at ten, the row of `u1` holds both ids and the time of `b`.
 */
function teamOf(viewer: Viewer, items: Item[]) {
  const team = new Map<string, { itemIds: string[]; completedAt: string | null }>();
  for (const item of items) {
    for (const { done, by, at } of Object.values(item.completions)) {
      if (!done || !by) continue;
      const row = team.get(by) ?? { itemIds: [], completedAt: null };
      row.itemIds.push(item.id);
      // Times are compared as text, so the latest wins only while all are written in one ISO form.
      if (at && at > (row.completedAt ?? '')) row.completedAt = at;
      team.set(by, row);
    }
  }
  return [...team].map(([id, row]) => {
    const { userId, name, email, avatarUrl } = viewer.person(id);
    return { userId, name, email, avatarUrl, ...row };
  });
}
