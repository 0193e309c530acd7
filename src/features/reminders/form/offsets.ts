import type { TFunction } from 'i18next';

/** Minutes before the reminder's time. */
export const PRE_ALERT_PRESETS = [0, 10, 60, 1440];
/** Minutes from the date of the source; before it when negative. */
export const RELATIVE_OFFSETS = [-15, -60, -1440, 0];

const SHORT_LABELS: Record<string, string[]> = {
  tr: ['10 dk', '1 saat', '1 gün'],
  pl: ['10 min', '1 godzina', '1 dzień'],
  en: ['10 min', '1 hour', '1 day'],
};

/** The short text for a preset's chip. Undefined for 0 minutes, which has an icon, and for other lengths. */
export const shortLabel = (language: string, minutes: number): string | undefined =>
  (SHORT_LABELS[language] ?? SHORT_LABELS.en)?.[PRE_ALERT_PRESETS.indexOf(minutes) - 1];

export function offsetLabel(t: TFunction, minutes: number): string {
  const total = Math.abs(minutes);
  const parts = [
    ['days', Math.floor(total / 1440)],
    ['hours', Math.floor((total % 1440) / 60)],
    ['minutes', total % 60],
  ] as const;
  const texts = parts
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => t(`remindersPage.offsets.${unit}`, { count }));
  if (texts.length === 0) return t('remindersPage.offsets.atTime');
  return t('remindersPage.offsets.before', { value: texts.join(' ') });
}

/** The last alert can't be removed. */
export function toggleOffset(offsets: number[], offset: number): number[] {
  if (!offsets.includes(offset)) return [...offsets, offset];
  return offsets.length > 1 ? offsets.filter((other) => other !== offset) : offsets;
}

export type Duration = { days: string; hours: string; minutes: string };

export const NO_DURATION: Duration = { days: '', hours: '', minutes: '' };

export const minutesOf = ({ days, hours, minutes }: Duration): number =>
  Number(days) * 1440 + Number(hours) * 60 + Number(minutes);
