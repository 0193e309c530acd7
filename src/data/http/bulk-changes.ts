import { type Fields, type RecordChange, sentChange } from '../offline';
import type { Id, ResourceType } from '../records';

/** How bulk actions change the stored copies. `assign` and `transfer` are missing: they need a new read. */
const CHANGES: Record<string, string | undefined> = {
  archive: 'archive',
  unarchive: 'unarchive',
  restore: 'restore',
  trash: 'trash',
  delete: 'delete',
  deleteForever: 'delete',
};

type Operation = { resourceType: ResourceType; id: Id; action: string };
type Answer = { ok?: boolean; results?: { ok: boolean; id?: Id }[] } | null;

/** The changes of single records that the server has made for a bulk request; none for other requests. */
export function bulkChanges(path: string, body: Fields, answer: unknown): RecordChange[] {
  if (path !== '/api/resources/bulk') return [];
  const { ok, results } = (answer as Answer) ?? {};
  const done = new Set(results?.filter((result) => result.ok).map(({ id }) => id));
  return (body.operations as Operation[]).flatMap(({ resourceType, id, action }) => {
    const operationType = CHANGES[action];
    if (!operationType || !(ok || done.has(id))) return [];
    return [sentChange({ resourceType, resourceId: id, operationType }, path, {})];
  });
}
