/*
 * Reads and writes reminders and their single occurrences. A list that is read also feeds the
 * shared set of reminded items on its way to the caller. Creating and updating a reminder use an
 * idempotency key that the caller supplies, while completing and snoozing address one occurrence
 * and can carry the revision the user saw. The writes pass ONLINE_ONLY, so without a connection
 * they fail instead of waiting in the offline queue.
 */
import { queryString } from '../connection/server-address';
import type { Id, IsoTime, ResourceAction } from '../records';
import {
  dataOr,
  dataOrBody,
  type Fields,
  get,
  itemsOf,
  type LookUp,
  lookUp,
  ONLINE_ONLY,
  path,
  send,
} from './call';
import { noteRemindedItems } from './reminded-items';

/**
 * `noteRemindedItems` looks at `itemId` alone, so `isItemReminded` doesn't notice a source that
 * carries only `id`, whatever its `type`.
 */
export type ReminderSource = {
  type: 'project' | 'task' | 'subtask' | 'note' | 'checklist' | 'checklistItem';
  id: Id;
  itemId?: Id;
};

/**
 * The type doesn't tie `mode` to the two fields named after its values. Both may be missing or
 * null, so check the field itself before using it.
 */
export type ReminderTiming = {
  mode: 'absolute' | 'sourceRelative';
  absolute?: IsoTime | null;
  sourceRelative?: { dateField: 'dueDate'; offsetMinutes: number } | null;
  timeZoneMode?: 'fixed';
  timeZone?: string;
};

type ReminderRecurrence = { frequency: string; interval?: number };

type ReminderAlerts = { type: 'notification' | 'alarm'; offsetsMinutes?: number[]; allowSnooze?: boolean };

type ReminderAudience = {
  type: 'self' | 'all' | 'selected';
  userIds?: Id[];
  membershipPolicy?: 'fixed' | 'dynamic';
};

export type ReminderRangeOccurrence = {
  id: Id;
  at: IsoTime;
  status: string;
  projected?: boolean;
  recipientCount?: number;
  completedCount?: number;
};

/**
 * Use `_id` as the identity, since `id` is optional. `status` and `myStatus` can't stand in for
 * each other: only the first knows `cancelled`, only the second `missed`.
 */
export type Reminder = {
  _id: Id;
  id?: Id;
  __v?: number;
  workspaceId?: Id;
  title: string;
  description?: string;
  status?: 'active' | 'completed' | 'cancelled';
  myStatus?: 'pending' | 'completed' | 'missed';
  isOverdue?: boolean;
  nextOccurrenceAt?: IsoTime | null;
  scheduledAt?: IsoTime | null;
  timing?: ReminderTiming;
  recurrence?: ReminderRecurrence | null;
  alerts?: ReminderAlerts;
  audience?: ReminderAudience;
  completionMode?: string;
  source?: ReminderSource | null;
  projectId?: Id;
  /** Both counts are those of the current occurrence. */
  recipientCount?: number;
  completedCount?: number;
  createdByUserId?: Id;
  effectivePermissions?: ResourceAction[];
  createdAt?: IsoTime;
  updatedAt?: IsoTime;
  /** Only in a list that was asked for a range of time. */
  rangeOccurrences?: ReminderRangeOccurrence[];
};

/**
 * `getReminders` hands the whole object to `queryString`, so a property added here goes into the
 * query without further code.
 */
export type ReminderQuery = {
  limit?: number;
  workspaceId?: Id | null;
  from?: IsoTime;
  to?: IsoTime;
  assignedToMe?: boolean;
};
export type ReminderList = { items: Reminder[] };

/**
 * The list comes back unchanged. The `then` step is there for its side effect, which
 * `isItemReminded` depends on.
 */
export const getReminders = (query: ReminderQuery = {}, options?: LookUp) =>
  get<ReminderList>(`/api/reminders${queryString(query)}`, lookUp(options)).then(noteRemindedItems);

/**
 * Fixes the type parameter without calling the function, so that `reminder` can be passed straight
 * to `then`.
 */
const reminder = dataOrBody<Reminder>;

/**
 * Leaves the set of reminded items as it is, since only lists are noted.
 */
export const getReminder = (reminderId: Id, options?: LookUp) =>
  get(path`/api/reminders/${reminderId}`, lookUp(options)).then(reminder);

/** A retry after a lost answer keeps its `clientOperationId`, so that the server saves only once. */
type Saved = Fields & { clientOperationId?: string };
/**
 * Only reads the id from the payload, which is still sent whole, so the id is in the body too.
 * Without one, `idempotencyKey` is undefined and nothing here marks a retry as such.
 */
const savedOnce = ({ clientOperationId }: Saved) => ({ ...ONLINE_ONLY, idempotencyKey: clientOperationId });

/**
 * Unlike with `sendOnce`, the caller looks after the key: keep the `clientOperationId` for a
 * retry, but take a new one for another reminder, even if its text is the same.
 */
export const createReminder = (payload: Saved) =>
  send('POST', '/api/reminders', payload, savedOnce(payload)).then(reminder);

export const updateReminder = (reminderId: Id, payload: Saved) =>
  send('PATCH', path`/api/reminders/${reminderId}`, payload, savedOnce(payload)).then(reminder);

/** Ends the whole series. */
export const cancelReminder = (reminderId: Id, baseRevision: number | undefined) =>
  send('DELETE', path`/api/reminders/${reminderId}`, { baseRevision }, ONLINE_ONLY).then(reminder);

/**
 * Up to three numbers here look like a revision: `revision`, `__v` and the one in `myRecipient`.
 * Completing takes its number from `recipientRevision`, so don't pick one by hand.
 */
export type ReminderOccurrence = {
  _id: Id;
  scheduledAt: IsoTime;
  effectiveStatus?: 'pending' | 'completed' | 'missed';
  sharedStatus?: 'pending' | 'completed' | 'missed';
  canComplete?: boolean;
  canSnooze?: boolean;
  myRecipient?: { snoozedUntil?: IsoTime | null; scheduledAt?: IsoTime; revision?: number } | null;
  revision?: number;
  __v?: number;
};

/**
 * There is no parameter for a next page: to get more than the 50 asked for by default, raise
 * `limit`.
 */
export const getReminderOccurrences = (reminderId: Id, limit = 50, options?: LookUp) =>
  get(path`/api/reminders/${reminderId}/occurrences` + queryString({ limit }), lookUp(options)).then(
    itemsOf<ReminderOccurrence>,
  );

/** `revision` comes from `recipientRevision`. */
export const completeReminderOccurrence = (reminderId: Id, occurrenceId: Id, revision: number | undefined) =>
  send(
    'POST',
    path`/api/reminders/${reminderId}/occurrences/${occurrenceId}/complete`,
    { revision },
    ONLINE_ONLY,
  ).then(dataOrBody<ReminderOccurrence>);

/**
 * `snoozedUntil` is the moment at which the snooze ends, not a duration: ten minutes from 09:00 is
 * the time 09:10. Errors are logged as usual unless the caller turns that off for this call.
 */
export const snoozeReminderOccurrence = (
  reminderId: Id,
  occurrenceId: Id,
  body: { revision?: number; snoozedUntil: IsoTime },
  { suppressErrorLog = false }: { suppressErrorLog?: boolean } = {},
) =>
  send('POST', path`/api/reminders/${reminderId}/occurrences/${occurrenceId}/snooze`, body, {
    ...ONLINE_ONLY,
    suppressErrorLog,
  }).then(dataOrBody<ReminderOccurrence>);

/**
 * `_id` names a group and not a record. Counts of 3 for `completed` and 2 for `pending` mean that
 * 3 of 5 are done. Nothing promises an entry for both groups, so count a missing one as 0.
 */
export type ReminderProgressEntry = { _id: 'completed' | 'pending'; count: number };

export const getReminderProgress = (reminderId: Id, options?: LookUp) =>
  get(path`/api/reminders/${reminderId}/progress`, lookUp(options)).then(dataOr<ReminderProgressEntry[]>([]));
