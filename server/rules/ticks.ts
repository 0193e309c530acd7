import type { Call } from '../calls.ts';
import { completionKey, completionOf } from '../records/completions.ts';
import type { Checklist, Item, Project } from '../store/types.ts';
import { touch } from './records.ts';
import { finished, reopened, submitted, withdrawn } from './review.ts';

export const projectOf = ({ env }: Call, checklist: Checklist): Project | undefined =>
  env.data.projects.get(checklist.projectId);

/** Whether the caller reviews the project's work or, without a project, manages the checklist. */
export function canReviewItems(call: Call, checklist: Checklist): boolean {
  const project = projectOf(call, checklist);
  return project ? call.viewer.canReview(project) : call.viewer.can(checklist, 'manage_permissions');
}

export const replaceItem = (checklist: Checklist, item: Item): Item[] =>
  checklist.items.map((row) => (row.id === item.id ? item : row));

export const storeItem = (call: Call, checklist: Checklist, item: Item): Checklist =>
  touch(call, checklist, { items: replaceItem(checklist, item) });

/** Ticks or unticks an item. In a project with approval, a shared tick by a non-reviewer only submits it. */
export function tick(call: Call, checklist: Checklist, item: Item, done: boolean): Item {
  const { env, user } = call;
  const step = { userId: user.id, at: env.stamp() };
  const after = setDone(checklist, item, user.id, done, step.at);
  if (checklist.completionMode === 'individual') return after;

  const { review } = item;
  if (!done) {
    if (review.state === 'approved') return { ...after, review: reopened(review, step) };
    return review.state === 'pending' ? { ...after, review: withdrawn(review) } : after;
  }
  const isReviewer = canReviewItems(call, checklist);
  if (projectOf(call, checklist)?.requireTaskApproval && !isReviewer) {
    const waiting = setDone(checklist, item, user.id, false, step.at);
    return { ...waiting, review: review.state === 'pending' ? review : submitted(review, step) };
  }
  return { ...after, review: finished(review, step, isReviewer) };
}

export function setDone(checklist: Checklist, item: Item, userId: string, done: boolean, at: string): Item {
  const revision = completionOf(checklist, item, userId).revision + 1;
  const completion = { done, at: done ? at : null, by: done ? userId : null, revision };
  return { ...item, completions: { ...item.completions, [completionKey(checklist, userId)]: completion } };
}

/**
 * Removes all ticks of an item, in individual mode those of every person. The new revisions refuse ticks by
 * people who don't know of it yet.
 */
export function undoAll(item: Item): Item {
  const completions = Object.entries(item.completions).map(([key, { revision }]) => [
    key,
    { done: false, at: null, by: null, revision: revision + 1 },
  ]);
  return { ...item, completions: Object.fromEntries(completions) };
}
