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

/** With these answers, the record is gone for the user. Other failures say nothing about it. */
const GONE = [403, 404];

/** The server's copy of the record that a change concerns, or of the ticked item; null if it is gone. */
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
