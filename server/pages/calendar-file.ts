import { dateText } from '../../src/ui/pickers/month-rules.ts';
import type { Task } from '../store/types.ts';

/** Writes a file for calendar programs (RFC 5545), with an all-day event for each task that has a date. */
export function calendarFile(tasks: Task[]): string {
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//TenvoLis//Tasks//EN',
    'X-WR-CALNAME:TenvoLis',
    ...tasks.flatMap(eventOf),
    'END:VCALENDAR',
  ];
  return lines.map((line) => `${fold(line)}\r\n`).join('');
}

function eventOf({ id, title, startDate, dueDate, updatedAt }: Task): string[] {
  const [from = '', to = ''] = [startDate ?? dueDate, dueDate ?? startDate].map((date) => date ?? '').sort();
  const [first, end] = [dayOf(from), dayOf(to, 1)];
  if (!first || !end) return [];
  return [
    'BEGIN:VEVENT',
    `UID:${id}@tenvolis`,
    `DTSTAMP:${updatedAt.replace(/[-:]|\.\d+/g, '')}`,
    `DTSTART;VALUE=DATE:${first}`,
    `DTEND;VALUE=DATE:${end}`,
    `SUMMARY:${escaped(title)}`,
    'TRANSP:TRANSPARENT',
    'END:VEVENT',
  ];
}

/** As YYYYMMDD in this computer's time zone; null for dates that don't fit this format. */
function dayOf(time: string, daysLater = 0): string | null {
  const date = new Date(time);
  date.setDate(date.getDate() + daysLater);
  const day = dateText(date).replaceAll('-', '');
  return /^\d{8}$/.test(day) ? day : null;
}

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r\n|[\r\n]/g, '\\n');

/** A line has at most 75 bytes. What is longer goes on in the next one, after a space. */
function fold(line: string): string {
  let folded = '';
  let size = 0;
  for (const character of line) {
    const bytes = Buffer.byteLength(character);
    if (size + bytes > 75) {
      folded += '\r\n ';
      size = 1;
    }
    folded += character;
    size += bytes;
  }
  return folded;
}
