import { now } from '@/platform/clock';
import type {
  Checklist,
  ChecklistItem,
  ChecklistProgressEntry,
  CompletionMode,
  Id,
  IsoTime,
  Project,
  Task,
} from '../records';
import {
  type Fields,
  get,
  itemsOf,
  type LookUp,
  lookUp,
  ONLINE_ONLY,
  path,
  QUIET,
  type Saving,
  send,
  sendInTurn,
  turnOf,
  UNMERGED,
} from './call';
import { sendOnce } from './send-once';
import type { Review } from './tasks';

/** Both revisions come from the latest read of the progress: the server refuses outdated ones. */
export const updateChecklistItemProgress = (
  checklistId: Id,
  itemId: Id,
  done: boolean,
  revision: number | undefined,
  itemRevision: number,
  completionMode: CompletionMode | undefined,
  signal?: AbortSignal,
  saving: Saving = {},
) =>
  sendInTurn<ChecklistProgressEntry>(
    `${turnOf('checklist-progress', checklistId)}:${itemId || 'new'}`,
    'PATCH',
    path`/api/checklists/${checklistId}/items/${itemId}/progress`,
    { done, revision, itemRevision, completionMode },
    { ...ONLINE_ONLY, ...QUIET, ...saving, signal },
  );

export type ItemAction = 'complete' | 'edit' | 'comment';

/** What somebody may do to one item, by their own share of it or through its checklist. */
export type ItemRight = ItemAction | 'manage' | 'share' | 'manage_permissions' | 'assign';

export type ChecklistItemAccess = {
  item: ChecklistItem;
  checklist: Pick<Checklist, '_id' | 'workspaceId' | 'completionMode' | 'fileName'>;
  task?: Pick<Task, '_id' | 'title' | 'startDate' | 'dueDate'>;
  project?: Pick<Project, '_id' | 'name'>;
  review?: { requireApproval?: boolean; canReview?: boolean };
  myActions?: ItemRight[];
  completionRevision?: number;
  /** False when only the item itself is shared with the user. */
  viaChecklist?: boolean;
};

export const getChecklistItem = (checklistId: Id, itemId: Id, options?: LookUp) =>
  get<ChecklistItemAccess>(path`/api/checklists/${checklistId}/items/${itemId}`, {
    ...UNMERGED,
    ...lookUp(options),
  });

type ItemAnswer = { item: ChecklistItem };

export const updateChecklistItem = (checklistId: Id, itemId: Id, fields: Fields) =>
  send<ItemAnswer>('PATCH', path`/api/checklists/${checklistId}/items/${itemId}`, fields, ONLINE_ONLY);

export const reviewChecklistItem = (checklistId: Id, itemId: Id, { action, note = '', revision }: Review) =>
  sendOnce<ItemAnswer>(
    'POST',
    path`/api/checklists/${checklistId}/items/${itemId}/review`,
    { action, note },
    { ...ONLINE_ONLY, revision },
  );

/**
 * Undoes one person's own completion and tells them why. `openedAt` tells a retry from the same words about work
 * that was done again: the item as the user sees it has no revision of other people's completions.
 */
export const requestPersonalRevision = (
  checklistId: Id,
  itemId: Id,
  userId: Id,
  note: string,
  openedAt: number,
) =>
  sendOnce<ItemAnswer>(
    'POST',
    path`/api/checklists/${checklistId}/items/${itemId}/progress-review`,
    { userId, note },
    { ...ONLINE_ONLY, revision: openedAt },
  );

export type AssignedChecklistItemEntry = {
  checklist: Pick<Checklist, '_id' | 'fileName' | 'workspaceId'>;
  item: ChecklistItem;
  project?: Pick<Project, '_id' | 'name'>;
  task?: Pick<Task, '_id' | 'title'>;
};

export const getMyChecklistItems = (options?: LookUp) =>
  get('/api/me/checklist-items', { ...UNMERGED, ...lookUp(options) }).then(
    itemsOf<AssignedChecklistItemEntry>,
  );

export type ChecklistActivityEvent = {
  type: string;
  itemId?: Id;
  itemText?: string;
  userEmail?: string;
  userName?: string;
  before?: unknown;
  after?: unknown;
  at: IsoTime;
};

export const getChecklistActivity = (checklistId: Id) =>
  get<{ events: ChecklistActivityEvent[] }>(path`/api/checklists/${checklistId}/activity?_fresh=${now()}`, {
    ...UNMERGED,
    ...QUIET,
  });
