import type { Comment } from '@/data/api';
import { dayKey } from './times';

export type MessageRow<M extends Comment = Comment> = { id: string; message: M; showName: boolean };
type DayRow = { id: string; day: string };
export type Row<M extends Comment = Comment> = MessageRow<M> | DayRow;

/** The list as it is drawn: a separator before each day, and a name where another person begins to speak. */
export function rowsOf<M extends Comment>(messages: readonly M[]): Row<M>[] {
  const rows: Row<M>[] = [];
  const days = new Set<string>();
  let lastDay: string | undefined;
  // Null matches no author: the first message of a day always shows a name.
  let lastAuthor: string | null = null;
  for (const message of messages) {
    const day = dayKey(message.createdAt);
    if (day !== lastDay) {
      // A day may appear twice if a phone's clock was wrong.
      const id = days.has(day) ? `day-${day}-${message._id}` : `day-${day}`;
      days.add(day);
      rows.push({ id, day: message.createdAt });
      lastDay = day;
      lastAuthor = null;
    }
    rows.push({ id: message._id, message, showName: message.authorEmail !== lastAuthor });
    lastAuthor = message.authorEmail;
  }
  return rows;
}
