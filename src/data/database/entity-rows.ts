import type { SqlConnection, SqlRow, SqlValue } from '@/platform/storage/database';
import { referenceId } from '../identity';
import type { Reference } from '../records';

type StoredRecord = Record<string, unknown>;
type ResourceRow = {
  resourceType: string;
  resourceId: string;
  status: string;
  updatedAt: number;
  record: StoredRecord;
};

/** Type and status of the records in each list. Without a status here, the record's own one counts. */
const LISTS: [list: string, resourceType: string, status?: string][] = [
  ['workspaces', 'workspace'],
  ['projects', 'project', 'active'],
  ['archivedProjects', 'project', 'archived'],
  ['trashProjects', 'project', 'trash'],
  ['notes', 'note', 'active'],
  ['archivedNotes', 'note', 'archived'],
  ['trashNotes', 'note', 'trash'],
  ['checklists', 'checklist', 'active'],
  ['archivedChecklists', 'checklist', 'archived'],
  ['trashChecklists', 'checklist', 'trash'],
  ['assignedTasks', 'task'],
];

const TYPES = [...new Set(LISTS.map(([, type]) => type))];

/** The id of a stored record, or of a reference in one. */
export const idOf = (value: unknown): string => referenceId(value as Reference);

export function timestampOf(record: StoredRecord, otherwise: number): number {
  const time = record.updatedAt ?? record.modifiedAt ?? record.createdAt;
  return Date.parse(String(time)) || otherwise;
}

/** One row for each record of a snapshot: its newest copy, or the first of equally new ones. */
export function entityRows(snapshot: object, at: number): ResourceRow[] {
  const rows = new Map<string, ResourceRow>();
  const add = (list: unknown, resourceType: string, status?: string) => {
    if (!Array.isArray(list)) return;
    for (const record of list as StoredRecord[]) {
      const resourceId = idOf(record);
      // Skipped: the queue itself writes the rows of records with pending changes.
      if (!resourceId || record.syncStatus) continue;
      const key = `${resourceType}:${resourceId}`;
      const updatedAt = timestampOf(record, at);
      const known = rows.get(key);
      if (known && known.updatedAt >= updatedAt) continue;
      rows.set(key, {
        resourceType,
        resourceId,
        status: status ?? String(record.status ?? ''),
        updatedAt,
        record,
      });
    }
  };
  const lists = snapshot as Record<string, unknown>;
  for (const [list, resourceType, status] of LISTS) add(lists[list], resourceType, status);
  for (const tasks of Object.values(lists.tasksByProject ?? {})) add(tasks, 'task');
  return [...rows.values()];
}

const COLUMNS = 11;
const ROWS_AT_ONCE = 500;

const valuesOf = (userId: string, row: ResourceRow, at: number): SqlValue[] => [
  userId,
  idOf(row.record.workspaceId),
  row.resourceType,
  row.resourceId,
  idOf(row.record.projectId),
  row.status,
  row.status === 'trash' || row.record.isDeleted ? 1 : 0,
  JSON.stringify(row.record),
  row.updatedAt,
  at,
  1,
];

/** Writes only what is newer than the stored row: most of a refreshed copy has not changed. */
export async function storeEntityRows(
  connection: SqlConnection,
  userId: string,
  rows: ResourceRow[],
  at: number,
): Promise<void> {
  if (rows.length === 0) return;
  // Look up only these records if they are few: a small change must not read the whole table.
  const few = rows.length <= ROWS_AT_ONCE ? rows.map(({ resourceId }) => resourceId) : [];
  const only = few.length > 0 ? ` AND resource_id IN (${few.map(() => '?').join(', ')})` : '';
  const types =
    few.length > 0 ? ` AND resource_type IN (${TYPES.map((type) => `'${type}'`).join(', ')})` : '';
  const stored = await connection.all(
    `SELECT resource_type, resource_id, source_updated_at FROM resources WHERE user_id = ?${types}${only}`,
    [userId, ...few],
  );
  const times = new Map(
    stored.map((row: SqlRow) => [row.resource_type + row.resource_id, row.source_updated_at]),
  );
  const newer = rows.filter(
    (row) => row.updatedAt > (times.get(row.resourceType + row.resourceId) ?? Number.NEGATIVE_INFINITY),
  );
  const placeholders = `(${Array(COLUMNS).fill('?').join(', ')})`;
  for (let start = 0; start < newer.length; start += ROWS_AT_ONCE) {
    const some = newer.slice(start, start + ROWS_AT_ONCE);
    await connection.run(
      `INSERT OR REPLACE INTO resources (user_id, workspace_id, resource_type, resource_id, project_id,
         status, is_deleted, payload_json, source_updated_at, fetched_at, cache_version)
       VALUES ${some.map(() => placeholders).join(', ')}`,
      some.flatMap((row) => valuesOf(userId, row, at)),
    );
  }
}
