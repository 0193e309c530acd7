import type { Task } from '../records';

/**
 * The fields that the server may change by itself because of a review. A screen takes only these from the
 * answer to a change, and keeps its own values of all others.
 */
export const TASK_REVIEW_FIELDS = [
  'status',
  'reviewState',
  'reviewNote',
  'reviewSubmittedAt',
  'reviewSubmittedByUserId',
  'reviewSubmittedByEmail',
  'reviewSubmissionNote',
  'reviewedAt',
  'reviewedByUserId',
  'reviewedByEmail',
  'revisionCount',
  'reviewHistory',
  '__v',
] as const satisfies (keyof Task)[];

export const reviewFieldsOf = (answer: Partial<Task>): Partial<Task> =>
  Object.fromEntries(TASK_REVIEW_FIELDS.filter((name) => name in answer).map((name) => [name, answer[name]]));

type Rules = { requireTaskApproval?: boolean; canReviewTasks?: boolean } | null;

/** What a change shows at once. In a project with approval, "done" from a non-reviewer asks for a review. */
export const shownFields = (fields: Partial<Task>, project: Rules): Partial<Task> =>
  fields.status === 'done' && project?.requireTaskApproval && project.canReviewTasks !== true
    ? { ...fields, status: 'doing', reviewState: 'pending' }
    : fields;
