import type { ChecklistItem, Task } from '@/data/records';

export type ReviewAction = 'submit' | 'approve' | 'request_changes';

export type TaskReviewModalProps = {
  visible: boolean;
  task?: Task | ChecklistItem | null;
  canReview?: boolean;
  canSubmit?: boolean;
  requireApproval?: boolean;
  onClose: () => void;
  /** Gets the server's answer after each action that succeeded. */
  onUpdated: (answer: unknown) => void;
  /** Sends the action in place of the sheet's own request, which is for tasks. */
  onReview?: (action: ReviewAction, note: string) => Promise<unknown>;
};

/** The sheet on which work is submitted, approved or sent back. Mount it for one record. */
export function TaskReviewModal(_props: TaskReviewModalProps) {
  return null;
}
