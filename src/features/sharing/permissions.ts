import type { TFunction } from 'i18next';
import { withOwnChanges } from '@/data/own-changes';
import type { ResourceAction, ResourceType } from '@/data/records';
import type { IconName } from '@/ui/icons';

/** What can be given with each type, in the order in which it is offered. */
export const SHAREABLE_PERMISSIONS: Record<ResourceType, ResourceAction[]> = {
  project: ['view', 'edit', 'task.create', 'share'],
  task: ['view', 'edit', 'share'],
  note: ['view', 'edit', 'share'],
  checklist: ['view', 'edit', 'checklist.complete', 'share'],
};

/** People can only give rights that they have themselves. */
export const availablePermissions = (
  type: ResourceType | undefined,
  own: readonly ResourceAction[],
): ResourceAction[] =>
  (type ? SHAREABLE_PERMISSIONS[type] : (['view'] as const)).filter(
    (key) => key === 'view' || own.includes(key),
  );

/** The right to share a project includes the right to assign, if the giver has that. */
export function withLinkedPermissions(
  type: ResourceType | undefined,
  own: readonly ResourceAction[],
  list: readonly ResourceAction[],
): ResourceAction[] {
  if (type !== 'project') return [...list];
  const rest = list.filter((key) => key !== 'assign');
  return rest.includes('share') && own.includes('assign') ? [...rest, 'assign'] : rest;
}

/** The rights chosen in an editor: when it was opened, and now. */
export type RightsEdit = { before: readonly ResourceAction[]; keys: ResourceAction[] };

/** The rights that a person holds with what was edited. Those that aren't offered stay. */
export function withEdit(
  type: ResourceType | undefined,
  own: readonly ResourceAction[],
  { before, keys }: RightsEdit,
  held: readonly ResourceAction[],
): ResourceAction[] {
  const rights = withOwnChanges(before, keys, held);
  const takesShare = before.includes('share') && !keys.includes('share');
  // Somebody who may assign but not share keeps that.
  if (!rights.includes('share') && !takesShare) return rights;
  return withLinkedPermissions(type, [...own, ...held], rights);
}

/** The rights that are chosen at first: "view", and the offered ones that are already held. */
export const startingKeys = (
  offered: readonly ResourceAction[],
  held: readonly ResourceAction[] = [],
): ResourceAction[] => offered.filter((key) => key === 'view' || held.includes(key));

const LABELS: Partial<Record<ResourceAction, string>> = {
  'checklist.complete': 'completeChecklist',
  'task.create': 'createTask',
};

export const permissionLabel = (t: TFunction, key: ResourceAction): string =>
  t(`resourceShare.permissions.${LABELS[key] ?? key}`, { defaultValue: key });

export const permissionIcons: Partial<Record<ResourceAction, IconName>> = {
  view: 'eye-outline',
  edit: 'pencil-outline',
  assign: 'person-add-outline',
  share: 'share-social-outline',
  'checklist.complete': 'checkbox-outline',
  'task.create': 'add-circle-outline',
};

export const permissionIcon = (key: ResourceAction): IconName =>
  permissionIcons[key] ?? 'shield-checkmark-outline';
