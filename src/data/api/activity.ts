import { now } from '@/platform/clock';
import { queryString } from '../connection/server-address';
import type { Id, IsoTime, Person, ResourceType } from '../records';
import type { ListOrderPlacement } from './app-data';
import {
  dataOrBody,
  get,
  KEEP_CACHE,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  send,
  sendInTurn,
  turnOf,
  UNMERGED,
} from './call';

export type ActivityEntry = {
  id: Id;
  action: string;
  actor?: Person | null;
  resourceType: ResourceType;
  resourceId: Id;
  subject?: string;
  changes?: { field: string; before?: unknown; after?: unknown }[];
  updatedAt: IsoTime;
};

export type ActivityPage = { items: ActivityEntry[]; nextCursor?: string | null; people?: Person[] };

/** `before` is the `nextCursor` of the previous page. `actor` limits the entries to one person's. */
export const getActivity = (
  resourceType: ResourceType,
  resourceId: Id,
  before?: string | null,
  actor?: Id | null,
) =>
  get<ActivityPage>(
    `/api/activity${queryString({ resourceType, resourceId, before, actor, _fresh: now() })}`,
  );

export const markActivitySeen = (resourceType: ResourceType, resourceId: Id) =>
  send<Ok>('POST', '/api/activity', { resourceType, resourceId }, { ...ONLINE_ONLY, ...QUIET });

/** How many unseen changes each record has, by "task:<id>", "note:<id>" or "checklist:<id>". */
export type UnseenActivity = { counts?: Record<string, number> };

export const getUnseenActivity = (projectId: Id) =>
  get<UnseenActivity>(path`/api/activity/unseen?projectId=${projectId}&_fresh=${now()}`, {
    ...UNMERGED,
    ...QUIET,
    ...KEEP_CACHE,
  });

export type SeenChanges = { changedLines?: string[]; changedItemIds?: Id[] };

export const markResourceSeen = (resourceType: 'note' | 'checklist', resourceId: Id) =>
  send('POST', '/api/me/resource-views', { resourceType, resourceId }, { ...ONLINE_ONLY, ...QUIET }).then(
    (answer) => dataOrBody<SeenChanges | null>(answer) || null,
  );

export const saveListOrder = (listKey: string, items: ListOrderPlacement[]) =>
  sendInTurn<Ok>(turnOf('listOrder', listKey), 'PUT', '/api/me/list-order', { listKey, items }, ONLINE_ONLY);
