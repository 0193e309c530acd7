import type { Fields } from '../ledger/operation';
import type { RecordChange } from './apply-change';

/**
 * Where tasks are approved, "done" from somebody who may not review only asks for a review. The server
 * rules so; a change that waits carries this mark, so that the copies here show the same meanwhile.
 */
export const NEEDS_APPROVAL = 'needsApproval';

export const underApproval = (body: Fields, fields: Fields): Fields =>
  body[NEEDS_APPROVAL] && body.status === 'done'
    ? { ...fields, status: 'doing', reviewState: 'pending' }
    : fields;

/** What a sent change did to its record, now that the server has ruled. */
export function asRuled({ resourceType, operationType, fields }: RecordChange, answer: unknown): Fields {
  const task = answer as Fields | null;
  if (resourceType !== 'task' || operationType !== 'update' || !('status' in fields) || !task?.status) {
    return fields;
  }
  return { ...fields, status: task.status, reviewState: task.reviewState };
}
