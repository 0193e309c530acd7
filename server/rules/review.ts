import type { Call } from '../calls.ts';
import type { Project, Review, Task } from '../store/types.ts';

export interface Step {
  userId: string;
  at: string;
  note?: string;
}

const entry = (action: string, { userId, at, note }: Step) => ({
  action,
  userId,
  at,
  ...(note ? { note } : {}),
});

export const submitted = (review: Review, step: Step): Review => ({
  ...review,
  state: 'pending',
  note: null,
  submissionNote: step.note ?? null,
  submittedAt: step.at,
  submittedBy: step.userId,
  history: [...review.history, entry('submitted', step)],
});

export const approved = (review: Review, step: Step): Review => ({
  ...review,
  state: 'approved',
  note: step.note ?? null,
  reviewedAt: step.at,
  reviewedBy: step.userId,
  history: [...review.history, entry('approved', step)],
});

export const sentBack = (review: Review, step: Step): Review => ({
  ...review,
  state: 'changes_requested',
  note: step.note ?? null,
  reviewedAt: step.at,
  reviewedBy: step.userId,
  revisionCount: review.revisionCount + 1,
  history: [...review.history, entry('changes_requested', step)],
});

export const reopened = (review: Review, step: Step): Review => ({
  ...review,
  state: null,
  history: [...review.history, entry('reopened', step)],
});

export const withdrawn = (review: Review): Review => ({ ...review, state: null });

/**
 * What becomes of an open review when somebody simply marks the work as done: a reviewer approves the work by
 * that, anybody else withdraws it from review.
 */
export function finished(review: Review, step: Step, isReviewer: boolean): Review {
  if (review.state !== 'pending' && review.state !== 'changes_requested') return review;
  return isReviewer ? approved(review, step) : withdrawn(review);
}

/** The effect of a new status: in a project with approval, "done" by a non-reviewer only submits the task. */
export function statusChange(
  call: Call,
  project: Project,
  task: Pick<Task, 'status' | 'review'>,
  status: Task['status'],
): Pick<Task, 'status' | 'review'> {
  const { review } = task;
  const step = { userId: call.user.id, at: call.env.stamp() };
  if (status === 'done' && task.status !== 'done') {
    const isReviewer = call.viewer.canReview(project);
    if (project.requireTaskApproval && !isReviewer) {
      return { status: 'doing', review: review.state === 'pending' ? review : submitted(review, step) };
    }
    return { status, review: finished(review, step, isReviewer) };
  }
  if (status !== 'done' && task.status === 'done' && review.state === 'approved') {
    return { status, review: reopened(review, step) };
  }
  if (status === 'todo' && review.state === 'pending') return { status, review: withdrawn(review) };
  return { status, review };
}
