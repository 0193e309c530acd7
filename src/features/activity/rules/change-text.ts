import type { TFunction } from 'i18next';
import type { ActivityEntry } from '@/data/api';
import { TEXTS } from '@/data/content-fields';
import { formatDeviceDateTime } from '@/data/device-time';

export type FieldChange = NonNullable<ActivityEntry['changes']>[number];
type Words = { t: TFunction; locale: string };

/** Too long to show. */
const LONG = ['content', ...TEXTS];
const PEOPLE = ['assignees', 'people', 'invitation', 'team', 'permissions'];
const COUNTS = ['drawing', 'images', 'subtasks'];
/** Fields whose values are translated. */
const VALUE_WORDS = new Map([
  ['status', 'taskDetail.status'],
  ['priority', 'taskDetail.priority'],
  ['completionMode', 'activity.completionModes'],
]);
const DATES = ['startDate', 'dueDate'];

/** One changed field as a line of the activity list. */
export function changeText({ field, before, after }: FieldChange, words: Words): string {
  const { t } = words;
  const [kind] = field.split(':', 1);
  const value = (side: unknown) => formatValue(field, side, words);
  if (kind === 'done') {
    const isDone = (after as { done?: unknown } | null)?.done === true;
    const label = t(isDone ? 'activity.fields.itemChecked' : 'activity.fields.itemUnchecked');
    return `${label}: ${textOf(after) ?? textOf(before) ?? ''}`;
  }
  if (kind === 'added') return `${t('activity.fields.added')}: ${value(after)}`;
  if (kind === 'item' && !after) return `${t('activity.fields.itemRemoved')}: ${value(before)}`;

  const name = field.startsWith('item:') ? 'item' : field;
  const label = t(`activity.fields.${name}`, { defaultValue: name });
  if (LONG.includes(field)) return `${label} ${t('activity.textChanged')}`;
  if (PEOPLE.includes(field)) return `${label}: ${peopleText(listOf(before), listOf(after))}`;
  if (COUNTS.includes(field)) return `${label}: ${before ?? 0} → ${after ?? 0}`;
  return `${label}: ${value(before)} → ${value(after)}`;
}

function formatValue(field: string, value: unknown, { t, locale }: Words): string {
  if (field === 'parent' && !value) return t('activity.rootTask');
  if (value === undefined || value === null || value === '') return t('activity.empty_value');
  const words = VALUE_WORDS.get(field);
  if (words) return t(`${words}.${value}`, { defaultValue: String(value) });
  if (DATES.includes(field)) {
    return formatDeviceDateTime(value as string, locale, { day: 'numeric', month: 'short' }) || String(value);
  }
  if (Array.isArray(value)) return value.filter(Boolean).join(', ');
  if (typeof value === 'object') return textOf(value) || t('activity.empty_value');
  return String(value);
}

const textOf = (value: unknown): string | undefined => (value as { text?: string } | null | undefined)?.text;

const listOf = (side: unknown): unknown[] => (Array.isArray(side) ? side : [side]).filter(Boolean);

function peopleText(before: unknown[], after: unknown[]): string {
  const added = after.filter((entry) => !before.includes(entry)).map((entry) => `+${entry}`);
  const removed = before.filter((entry) => !after.includes(entry)).map((entry) => `−${entry}`);
  const changed = [...added, ...removed];
  return (changed.length > 0 ? changed : after).join(', ');
}
