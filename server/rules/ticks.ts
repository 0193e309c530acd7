import type { Call } from '../calls.ts';
import { completionKey, completionOf } from '../records/completions.ts';
import type { Checklist, Item, Project } from '../store/types.ts';
import { actionsOn } from './item-access.ts';
import { touch } from './records.ts';
import { approved, finished, reopened, type Step, sentBack, submitted, withdrawn } from './review.ts';
import { Viewer } from './viewer.ts';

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
  const { review } = item;
  if (checklist.completionMode === 'individual') {
    const after = setDone(checklist, item, user.id, done, step.at);
    const isRevised = review.state === 'changes_requested' && !isOwed(call, checklist, after);
    return isRevised ? { ...after, review: withdrawn(review) } : after;
  }

  const isReviewer = canReviewItems(call, checklist);
  // Whoever approves work by ticking it hasn't done it.
  const doer = (isReviewer && review.state === 'pending' && review.submittedBy) || user.id;
  const after = setDone(checklist, item, doer, done, step.at);
  if (!done) {
    if (review.state === 'approved') return { ...after, review: reopened(review, step) };
    return review.state === 'pending' ? { ...after, review: withdrawn(review) } : after;
  }
  if (projectOf(call, checklist)?.requireTaskApproval && !isReviewer) {
    const waiting = setDone(checklist, item, user.id, false, step.at);
    return { ...waiting, review: review.state === 'pending' ? review : submitted(review, step) };
  }
  return { ...after, review: finished(review, step, isReviewer) };
}

/** Whether anybody has yet to tick an item again that was sent back. The reviewer who sent it needn't. */
const isOwed = ({ env }: Call, checklist: Checklist, item: Item): boolean =>
  Object.values(item.completions).some(({ done, by }) => {
    if (done || !by || by === item.review.reviewedBy) return false;
    return actionsOn(new Viewer(env.data, by), checklist, item).includes('complete');
  });

export function setDone(checklist: Checklist, item: Item, userId: string, done: boolean, at: string): Item {
  const revision = completionOf(checklist, item, userId).revision + 1;
  const completion = { done, at: done ? at : null, by: done ? userId : null, revision };
  return { ...item, completions: { ...item.completions, [completionKey(checklist, userId)]: completion } };
}

/** Who did an item, also if it was sent back since. */
export const doersOf = (item: Item): string[] =>
  Object.values(item.completions).flatMap(({ by }) => by ?? []);

/**
 * Sends an item back to whoever did it, submitted or not: removes all ticks, in individual mode those of every
 * person. They still name who has to tick again. Their new revisions refuse ticks by people who don't know of it yet.
 */
export function sendBack(item: Item, step: Step): Item {
  const completions = Object.entries(item.completions).map(([key, { by, revision }]) => [
    key,
    { done: false, at: null, by, revision: revision + 1 },
  ]);
  // Reviewers don't send work back to themselves.
  const [submittedBy = item.review.submittedBy] = doersOf(item).filter((id) => id !== step.userId);
  const review = { ...sentBack(item.review, step), submittedBy };
  return { ...item, completions: Object.fromEntries(completions), review };
}

/** Approves an item. If it was sent back, everyone who had done it gets their tick back. */
export function approve(checklist: Checklist, item: Item, step: Step): Item {
  const { state, submittedBy } = item.review;
  const undone = Object.values(item.completions).flatMap(({ done, by }) => (done || !by ? [] : by));
  const doers = state === 'changes_requested' && undone.length > 0 ? undone : [submittedBy ?? step.userId];
  const after = doers.reduce((row, id) => setDone(checklist, row, id, true, step.at), item);
  return { ...after, review: approved(item.review, step) };
}
