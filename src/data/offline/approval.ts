import type { SqlConnection } from '@/platform/database';
import { idOf } from '../database';
import { NEEDS_APPROVAL } from './approval-mark';
import type { Ledger } from './ledger';
import { localRecordOf } from './local-records';
import type { Classification, Fields } from './operation';
import { readStoredRecord } from './stored-records';

/** The mark that a change of a task's status needs, if any. */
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
