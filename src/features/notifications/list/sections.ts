import { dayAfter } from '@/ui/calendar-days';
import type { ListedNotification } from './category';
import { isUnread } from './filters';

/** What one card shows: all notifications of a section with the same type and about the same record. */
export type NotificationGroup = {
  key: string;
  /** Newest first. */
  items: ListedNotification[];
  latest: ListedNotification;
  unread: boolean;
};
export type NotificationSection = { key: SectionKey; data: NotificationGroup[] };

const SECTIONS = ['today', 'yesterday', 'thisWeek', 'older'] as const;
type SectionKey = (typeof SECTIONS)[number];

function sectionOf(createdAt: string, now: Date): SectionKey {
  const time = Date.parse(createdAt);
  if (time >= dayAfter(now, 0).getTime()) return 'today';
  if (time >= dayAfter(now, -1).getTime()) return 'yesterday';
  return time >= dayAfter(now, -6).getTime() ? 'thisWeek' : 'older';
}

const subjectOf = ({ _id, type, resourceType, resourceId }: ListedNotification): string =>
  resourceId ? [type, resourceType, resourceId].join('|') : _id;

/** Groups notifications by date and by what they are about. `items` must be sorted, the newest first. */
export function buildNotificationSections(items: ListedNotification[], now: number): NotificationSection[] {
  const sections = new Map(SECTIONS.map((key) => [key, new Map<string, ListedNotification[]>()]));
  for (const item of items) {
    const groups = sections.get(sectionOf(item.createdAt, new Date(now)))!;
    const subject = subjectOf(item);
    groups.set(subject, [...(groups.get(subject) ?? []), item]);
  }
  return [...sections]
    .filter(([, groups]) => groups.size > 0)
    .map(([key, groups]) => ({
      key,
      data: [...groups].map(([subject, grouped]) => ({
        key: `${key}:${subject}`,
        items: grouped,
        latest: grouped[0]!,
        unread: grouped.some(isUnread),
      })),
    }));
}
