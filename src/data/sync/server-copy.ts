import { exchange, jsonOf, noConnection } from '../connection/exchange';
import { type Fields, type OfflineOperation, tickedItem } from '../offline';

function pathOf({ resource_type, resource_id }: OfflineOperation): string {
  const id = encodeURIComponent(resource_id);
  switch (resource_type) {
    case 'project':
      return `/api/projects/${id}`;
    case 'task':
      return `/api/tasks/${id}`;
    case 'note':
      return `/api/notes?id=${id}`;
    case 'checklist':
      return `/api/checklists?id=${id}`;
    case 'checklist-progress':
      return `/api/checklists/${id}/progress`;
  }
}

export const revisionOf = (copy: Fields): unknown => copy.__v ?? copy.itemRevision;

/** For the person it is gone. Any other failure tells nothing of the record. */
const GONE = [403, 404];

/** The record as the server has it, for a refusal that didn't bring it along; null when there is none. */
export async function fetchServerSnapshot(
  operation: OfflineOperation,
  token: string,
): Promise<Fields | null> {
  const answer = await exchange(pathOf(operation), { headers: { Authorization: `Bearer ${token}` } });
  const value = answer.ok ? (jsonOf(answer) as Fields | undefined) : undefined;
  if (!value && !GONE.includes(answer.status)) throw noConnection();
  if (!value || operation.resource_type !== 'checklist-progress') return value ?? null;
  const itemId = tickedItem(operation.request_path);
  const entry = (value.items as Fields[] | undefined)?.find((item) => String(item.itemId) === itemId);
  return entry ? { ...entry, completionMode: value.mode, revision: value.revision } : null;
}
