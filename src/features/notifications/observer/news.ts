import type { Notification } from '@/data/api';
import type { Id } from '@/data/records';
import { MESSAGE_TYPES } from '../message-types';

/** What a notification is about, in the format of a push's data. */
export type News = Record<string, unknown>;

export const newsOf = ({ data, type, resourceType, resourceId, context }: Notification): News => ({
  ...data,
  type,
  resourceType,
  resourceId,
  context,
});

/**
 * The items before the first known one, newest first. Unknown items after it are old: they moved up into the
 * list when others were deleted.
 */
export function newItems(items: Notification[], known: ReadonlyMap<Id, unknown>): Notification[] {
  const first = items.findIndex(({ _id }) => known.has(_id));
  return first < 0 ? items : items.slice(0, first);
}

const encoded = (path: string): string => path.split('/').map(encodeURIComponent).join('/');

/** Whether the route leads to the screen at `path`, whose ids may be encoded or not. */
export const isAt = (route: string, path: string): boolean =>
  [path, encoded(path)].includes(route.split(/[?#]/)[0]!);

export const isAboutOpenChat = (resourceId: unknown, path: string): boolean =>
  Boolean(resourceId) && isAt(`/chat/${encodeURIComponent(String(resourceId))}`, path);

export function isAboutPeople(news: News): boolean {
  const type = String(news.type ?? news.notificationType ?? '');
  return /invitation|friend/.test(type) || Boolean(news.invitationId || news.friendshipId);
}

/** The conversation in which a message came in, or null for news of any other kind. */
export function conversationOf({ type, url, resourceType, resourceId }: News) {
  const isChat = MESSAGE_TYPES.includes(type) || String(url ?? '').includes('/chat/');
  return isChat && resourceType && resourceId ? { type: String(resourceType), id: String(resourceId) } : null;
}
