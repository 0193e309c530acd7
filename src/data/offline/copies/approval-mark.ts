import type { Fields } from '../ledger/operation';
import type { RecordChange } from './apply-change';

/**
 * In projects with approval, the server turns "done" from somebody who can't approve tasks into a request for
 * review. A queued change carries this mark, so that the copies on this device already show the same. One that takes
 * such a request back has the review state that is left.
 */
export const NEEDS_APPROVAL = 'needsApproval';

export function underApproval(body: Fields, fields: Fields): Fields {
  const mark = body[NEEDS_APPROVAL];
  if (mark && body.status === 'done') return { ...fields, status: 'doing', reviewState: 'pending' };
  return typeof mark === 'object' ? { ...fields, ...mark } : fields;
}

/** The fields of a sent change, with the status that the server has given the task. */
export function asRuled({ resourceType, operationType, fields }: RecordChange, answer: unknown): Fields {
  const task = answer as Fields | null;
  if (resourceType !== 'task' || operationType !== 'update' || !('status' in fields) || !task?.status) {
    return fields;
  }
  return { ...fields, status: task.status, reviewState: task.reviewState };
}
