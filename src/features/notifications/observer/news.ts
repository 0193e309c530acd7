import type { Notification } from '@/data/api';

/** What a notification is about, in the form in which a push tells it. */
export type News = Record<string, unknown>;

export const newsOf = ({ data, type, resourceType, resourceId }: Notification): News => ({
  ...data,
  type,
  resourceType,
  resourceId,
});

/** `items` is newest first. Without a last seen one, nothing counts as new. */
export function itemsSince(items: Notification[], lastSeenId: string | null): Notification[] {
  if (lastSeenId === null) return [];
  const seen = items.findIndex(({ _id }) => _id === lastSeenId);
  return seen < 0 ? items : items.slice(0, seen);
}

export const isAboutOpenChat = (resourceId: unknown, path: string): boolean =>
  Boolean(resourceId) &&
  [`/chat/${resourceId}`, `/chat/${encodeURIComponent(String(resourceId))}`].includes(path);

export function isAboutPeople(news: News): boolean {
  const type = String(news.type ?? news.notificationType ?? '');
  return /invitation|friend/.test(type) || Boolean(news.invitationId || news.friendshipId);
}

const CHAT_TYPES = ['comment_created', 'reply_created', 'direct_message_created'];

/** The conversation in which a message came in, or null for news of any other kind. */
export function conversationOf({ type, url, resourceType, resourceId }: News) {
  const isChat = CHAT_TYPES.includes(String(type)) || String(url ?? '').includes('/chat/');
  return isChat && resourceType && resourceId ? { type: String(resourceType), id: String(resourceId) } : null;
}
