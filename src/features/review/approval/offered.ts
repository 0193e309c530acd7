import type { ReviewKeys } from '@/data/records';

/** The work under review: a task, or an item of a checklist. */
export type ReviewedWork = ReviewKeys & {
  _id?: string;
  title?: string;
  text?: string;
  status?: string;
  done?: boolean;
};

export type ReviewRights = {
  canReview?: boolean;
  canSubmit?: boolean;
  /** The project requires an approval before work counts as done. */
  requireApproval?: boolean;
};

/** The actions that the sheet offers to this person, and the hints that it shows instead. */
export function offeredReview(
  { status, done, reviewState }: ReviewedWork,
  { canReview = false, canSubmit = false, requireApproval = false }: ReviewRights,
) {
  const isDone = status === 'done' || done === true;
  const isPending = reviewState === 'pending';
  return {
    submit: canSubmit && requireApproval && !canReview && !isDone && !isPending,
    approve: canReview && !isDone,
    requestChanges: canReview,
    isWaiting: isPending && !canReview,
    isApprovalOff: !requireApproval && !canReview && !reviewState,
  };
}
