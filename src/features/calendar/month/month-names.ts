const MONTHS = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
];
const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

type Translate = (key: string) => string;

export const monthNames = (t: Translate): string[] => MONTHS.map((name) => t(`calendarPage.months.${name}`));
export const weekdayNames = (t: Translate): string[] =>
  WEEKDAYS.map((name) => t(`calendarPage.weekdays.${name}`));
