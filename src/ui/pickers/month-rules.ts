const twoDigits = (part: number) => String(part).padStart(2, '0');

/** The day as YYYY-MM-DD, by the local calendar. */
export const dateText = (date: Date): string =>
  [
    String(date.getFullYear()).padStart(4, '0'),
    twoDigits(date.getMonth() + 1),
    twoDigits(date.getDate()),
  ].join('-');

const partsOf = (text: string) => text.split('-').map(Number) as [year: number, month: number, day: number];

/** `date` moved to the day of `text`, its time of day kept. */
export function onDay(date: Date, text: string): Date {
  const [year, month, day] = partsOf(text);
  const moved = new Date(date);
  // In a single call: set one after another, the 31st would roll over in a month of 30 days.
  moved.setFullYear(year, month - 1, day);
  return moved;
}

/** The first day of the month that lies `months` after the month of `text`. */
export function firstOfMonth(text: string, months = 0): string {
  const [year, month] = partsOf(text);
  return dateText(new Date(year, month - 1 + months, 1));
}

/** Only a drag that is clearly sideways changes the month. Others go to what lies under the finger. */
export const isMonthSwipe = (dx: number, dy: number): boolean =>
  Math.abs(dx) > 8 && Math.abs(dx) > 1.2 * Math.abs(dy);

/** Which month a released drag leads to: the next, the one before or none. */
export function swipeDirection(dx: number, speed: number): 1 | -1 | 0 {
  if (dx < -50 || speed < -0.25) return 1;
  if (dx > 50 || speed > 0.25) return -1;
  return 0;
}
