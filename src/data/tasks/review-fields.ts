import type { Task } from '../records';

/** What the server may decide about a task's review. Everything else on the screen comes from its own changes. */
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

/** What a change does at once. Where tasks are approved, "done" from others than reviewers asks for a review. */
export const shownFields = (fields: Partial<Task>, project: Rules): Partial<Task> =>
  fields.status === 'done' && project?.requireTaskApproval && project.canReviewTasks !== true
    ? { ...fields, status: 'doing', reviewState: 'pending' }
    : fields;
