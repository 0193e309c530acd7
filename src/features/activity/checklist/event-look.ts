import type { TFunction } from 'i18next';
import type { ChecklistActivityEvent } from '@/data/api';
import type { IconName } from '@/ui/icons';

type Look = {
  icon: IconName;
  color: 'primary' | 'success' | 'danger' | 'warning' | 'muted';
  /** Uses the soft background instead of the primary one. */
  soft?: true;
};

const LOOKS = {
  added: { icon: 'add', color: 'primary' },
  completed: { icon: 'checkmark', color: 'success', soft: true },
  renamed: { icon: 'create-outline', color: 'primary' },
  itemEdited: { icon: 'create-outline', color: 'primary' },
  itemRemoved: { icon: 'trash-outline', color: 'danger', soft: true },
  reordered: { icon: 'swap-vertical-outline', color: 'muted', soft: true },
  modeChanged: { icon: 'people-outline', color: 'primary' },
  created: { icon: 'sparkles-outline', color: 'primary' },
  archived: { icon: 'archive-outline', color: 'warning', soft: true },
  unarchived: { icon: 'archive-outline', color: 'primary' },
  trashed: { icon: 'trash-outline', color: 'danger', soft: true },
  restored: { icon: 'arrow-undo-outline', color: 'success', soft: true },
  shared: { icon: 'share-social-outline', color: 'primary' },
  unshared: { icon: 'share-social-outline', color: 'muted', soft: true },
  transferred: { icon: 'swap-horizontal-outline', color: 'primary' },
  moved: { icon: 'swap-horizontal-outline', color: 'primary' },
} satisfies Record<string, Look>;
const UPDATED: Look = { icon: 'create-outline', color: 'primary' };

const isKnown = (type: string): type is keyof typeof LOOKS => Object.hasOwn(LOOKS, type);

export const eventLook = ({ type }: ChecklistActivityEvent): Look => (isKnown(type) ? LOOKS[type] : UPDATED);

/** An event of a type that this version doesn't know is described as an edit. */
export const eventTitle = ({ type, userName }: ChecklistActivityEvent, t: TFunction): string => {
  const known = isKnown(type) ? type : 'itemEdited';
  return t(`checklistDetail.activity.${known}`, {
    name: userName || t('checklistDetail.activity.unknownUser'),
  });
};

const isChange = (type: string) => type === 'renamed' || type === 'itemEdited';

export function eventDetail({ type, itemText, before, after }: ChecklistActivityEvent, t: TFunction): string {
  if (isChange(type)) return `${before ?? ''} → ${after ?? ''}`;
  if (type !== 'modeChanged') return itemText ?? '';
  const mode = (value: unknown) =>
    t(`checklistDetail.completionMode.${value === 'individual' ? 'individual' : 'shared'}.title`);
  return `${mode(before)} → ${mode(after)}`;
}
