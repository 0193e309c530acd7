import { idOf } from '../../database';
import type { ResourceType } from '../../records';
import type { Classification, Fields } from './operation';

const COLLECTIONS: Record<string, ResourceType> = {
  '/api/projects': 'project',
  '/api/tasks': 'task',
  '/api/notes': 'note',
  '/api/checklists': 'checklist',
};
const TICK = /^\/api\/checklists\/([^/?]+)\/items\/([^/?]+)\/progress$/;

/** What a request changes; null if it isn't a change to the content of one record. */
export function classify(path: string, method: string, body: Fields): Classification | null {
  const tick = TICK.exec(path);
  if (tick && method === 'PATCH') {
    return {
      resourceType: 'checklist-progress',
      resourceId: decodeURIComponent(tick[1]!),
      operationType: 'progress',
    };
  }
  const resourceType = COLLECTIONS[path];
  const operationType = resourceType && operationOf(method, body, resourceType);
  if (!operationType) return null;
  return { resourceType, resourceId: operationType === 'create' ? '' : idOf(body.id), operationType };
}

function operationOf(method: string, body: Fields, type: ResourceType): string | null {
  if (method === 'POST') return 'create';
  if (method === 'PUT') return 'update';
  if (method === 'PATCH') return String(body.action || 'update');
  if (method === 'DELETE') return type === 'task' || body.forever || body.permanent ? 'delete' : 'trash';
  return null;
}

/** Permanent deletion is never queued: the server has to confirm it. */
export const isForTheQueue = (change: Classification | null): change is Classification =>
  change !== null && change.operationType !== 'delete';

/** The item that a tick's path names. */
export const tickedItem = (path: string): string => decodeURIComponent(TICK.exec(path)?.[2] ?? '');
