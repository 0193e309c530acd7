import type { SqlConnection } from '@/platform/storage/database';
import { idOf } from '../database';
import { NEEDS_APPROVAL } from './copies/approval-mark';
import { localRecordOf } from './copies/local-records';
import { readStoredRecord } from './copies/stored-records';
import type { Ledger } from './ledger/ledger';
import type { Classification, Fields } from './ledger/operation';

/** The field `NEEDS_APPROVAL`, if a task's new status needs an approval that the user can't give. */
export async function markForApproval(
  transaction: SqlConnection,
  userId: string,
  ledger: Ledger,
  { resourceType }: Classification,
  body: Fields,
  stored: Fields | null,
): Promise<Fields> {
  if (resourceType !== 'task' || body.status === undefined || stored?.status === 'done') return {};
  const projectId = idOf(body.projectId) || idOf(stored?.projectId);
  const project =
    (await readStoredRecord(transaction, userId, 'project', projectId)) ?? localRecordOf(ledger, projectId);
  return project?.requireTaskApproval && project.canReviewTasks !== true ? { [NEEDS_APPROVAL]: true } : {};
}
