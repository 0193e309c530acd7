import type { Call } from '../calls.ts';
import { completionKey, completionOf } from '../records/completions.ts';
import type { Checklist, Item, Project } from '../store/types.ts';
import { touch } from './records.ts';
import { approved, reopened, submitted, withdrawn } from './review.ts';

export const projectOf = ({ env }: Call, checklist: Checklist): Project | undefined =>
  env.data.projects.get(checklist.projectId);

/** Those who decide on the project's work; for a loose checklist those who manage it. */
export function canReviewItems(call: Call, checklist: Checklist): boolean {
  const project = projectOf(call, checklist);
  return project ? call.viewer.canReview(project) : call.viewer.can(checklist, 'manage_permissions');
}

export const replaceItem = (checklist: Checklist, item: Item): Item[] =>
  checklist.items.map((row) => (row.id === item.id ? item : row));

export const storeItem = (call: Call, checklist: Checklist, item: Item): Checklist =>
  touch(call, checklist, { items: replaceItem(checklist, item) });

/** Ticks an item or takes the tick back. In a project with approval, a shared tick may only be a submission. */
export function tick(call: Call, checklist: Checklist, item: Item, done: boolean): Item {
  const { env, user } = call;
  const step = { userId: user.id, at: env.stamp() };
  const isReviewed =
    checklist.completionMode === 'shared' && projectOf(call, checklist)?.requireTaskApproval === true;
  if (!isReviewed) return setDone(checklist, item, user.id, done, step.at);

  const { state } = item.review;
  if (!done) {
    const wasApproved = state === 'approved';
    const review = wasApproved
      ? reopened(item.review, step)
      : state === 'pending'
        ? withdrawn(item.review)
        : item.review;
    return { ...setDone(checklist, item, user.id, false, step.at), review };
  }
  if (!canReviewItems(call, checklist)) {
    const review = state === 'pending' ? item.review : submitted(item.review, step);
    return { ...setDone(checklist, item, user.id, false, step.at), review };
  }
  const review =
    state === 'pending' || state === 'changes_requested' ? approved(item.review, step) : item.review;
  return { ...setDone(checklist, item, user.id, true, step.at), review };
}

export function setDone(checklist: Checklist, item: Item, userId: string, done: boolean, at: string): Item {
  const revision = completionOf(checklist, item, userId).revision + 1;
  const completion = { done, at: done ? at : null, by: done ? userId : null, revision };
  return { ...item, completions: { ...item.completions, [completionKey(checklist, userId)]: completion } };
}

/** Takes every tick of an item back, in individual mode everybody's. */
export function undoAll(item: Item): Item {
  const completions = Object.entries(item.completions).map(([key, row]) => [
    key,
    row.done ? { done: false, at: null, by: null, revision: row.revision + 1 } : row,
  ]);
  return { ...item, completions: Object.fromEntries(completions) };
}
