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
