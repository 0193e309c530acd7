/*
 * Lists notifications, marks them as read, and registers devices for push messages. The ways of
 * marking share one PATCH address, and the body alone says what is meant: one `id`, `all`, or the
 * resource of a chat thread. A caller can compare the `version` of the state read with the last
 * one to see whether the list has to be read again.
 */
import type { Id, IsoTime } from '../records';
import { type Fields, get, KEEP_CACHE, type LookUp, lookUp, type Ok, path, QUIET, send } from './call';

export type Notification = {
  _id: Id;
  type: string;
  title?: string;
  body?: string;
  resourceType?: string;
  resourceId?: Id;
  data?: Fields;
  context?: {
    workspace?: { type: string; name: string };
    project?: { id: Id; name: string };
    task?: { title: string };
  };
  createdAt: IsoTime;
  readAt?: IsoTime | null;
};
export type NotificationList = {
  items: Notification[];
  unreadCount?: number;
  /** Unread messages of each conversation, by its `chatKey`. */
  unreadCounts?: Record<string, number>;
};
/**
 * The count may be missing, which must not be taken for zero.
 */
export type ReadAnswer = Ok & { unreadCount?: number };

const NOTIFICATIONS = '/api/notifications';

/**
 * There is no offset or cursor, so older entries can only be reached with a higher `limit`.
 */
export const getNotifications = (limit = 50, options?: LookUp) =>
  get<NotificationList>(path`/api/notifications?limit=${limit}`, lookUp(options));

/** `version` changes when notifications come or are read. The answer is null if the server lacks the call. */
export const getNotificationState = () =>
  get<{ version?: string; unreadCount?: number } | null>(`${NOTIFICATIONS}/state`, {
    ...QUIET,
    ...KEEP_CACHE,
    fallbackOn404: null,
  });

export const markNotificationRead = (notificationId: Id) =>
  send<ReadAnswer>('PATCH', NOTIFICATIONS, { id: notificationId });
export const markAllNotificationsRead = () => send<ReadAnswer>('PATCH', NOTIFICATIONS, { all: true });
/** Marks all notifications of one chat thread as read. */
export const markConversationRead = (resourceType: string, resourceId: Id) =>
  send<ReadAnswer>('PATCH', NOTIFICATIONS, { resourceType, resourceId });

/**
 * Removing a device names it by its token alone, so the caller has to keep the token that it
 * registered.
 */
const PUSH_DEVICES = '/api/push-devices';
type PushDevice = { token: string; platform: 'android'; deviceName: string };

export const registerPushDevice = (device: PushDevice) => send<Ok>('POST', PUSH_DEVICES, device);
export const unregisterPushDevice = (token: string) => send<Ok>('DELETE', PUSH_DEVICES, { token });
