import type { SqlConnection } from '@/platform/storage/database';
import { idOf } from '../database';
import type { Id } from '../records';
import { NEEDS_APPROVAL } from './copies/approval-mark';
import { localRecordOf } from './copies/local-records';
import { readStoredRecord } from './copies/stored-records';
import type { Ledger } from './ledger/ledger';
import type { Classification, Fields } from './ledger/operation';
import { parseFields } from './ledger/rows';

/** The field `NEEDS_APPROVAL`, if the user can't approve the task that gets a new status. */
export async function markForApproval(
  transaction: SqlConnection,
  userId: string,
  ledger: Ledger,
  { resourceType, resourceId }: Classification,
  body: Fields,
  stored: Fields | null,
): Promise<Fields> {
  if (resourceType !== 'task' || body.status === undefined || stored?.status === 'done') return {};
  const projectId = idOf(body.projectId) || idOf(stored?.projectId);
  const project =
    (await readStoredRecord(transaction, userId, 'project', projectId)) ?? localRecordOf(ledger, projectId);
  if (!project?.requireTaskApproval || project.canReviewTasks === true) return {};
  const isTakenBack = body.status !== 'done' && stored?.reviewState === 'pending';
  const left = isTakenBack ? reviewLeft(ledger, resourceId, body) : undefined;
  return { [NEEDS_APPROVAL]: left === undefined ? true : { reviewState: left } };
}

/** The review state of a task whose submission is taken back; undefined if it stays submitted. */
function reviewLeft({ operations }: Ledger, taskId: Id, { status }: Fields): unknown {
  const asked = operations.findLast(
    ({ resource_id, payload }) => resource_id === taskId && payload.status !== undefined,
  );
  // The server won't hear of it.
  const isUnheard =
    asked?.status === 'pending' && asked.attempt_count === 0 && asked.payload.status === 'done';
  const before = isUnheard ? (parseFields(asked.base_data_json).reviewState ?? null) : 'pending';
  if (before !== 'pending') return before;
  return status === 'todo' ? null : undefined;
}
