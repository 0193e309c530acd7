import type { TFunction } from 'i18next';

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
] as const;
const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'] as const;

export const monthNames = (t: TFunction): string[] => MONTHS.map((name) => t(`calendarPage.months.${name}`));
export const weekdayNames = (t: TFunction): string[] =>
  WEEKDAYS.map((name) => t(`calendarPage.weekdays.${name}`));
