import { ownEntry } from '@/data/own-entry';
import type { ResourceType } from '@/data/records';
import type { IconName } from '@/ui/icons';

const ICONS: Record<string, IconName | undefined> = {
  created: 'add',
  updated: 'create-outline',
  archived: 'archive-outline',
  unarchived: 'refresh-outline',
  trashed: 'trash-outline',
  restored: 'refresh-outline',
  deleted: 'trash-outline',
  shared: 'share-social-outline',
  unshared: 'person-remove-outline',
  transferred: 'swap-horizontal-outline',
  moved: 'move-outline',
};

export const actionIcon = (action: string): IconName => ownEntry(ICONS, action) ?? 'ellipse-outline';

export const isRemoval = (action: string): boolean => action === 'trashed' || action === 'deleted';

export const SUBJECT_ICONS: Partial<Record<ResourceType, IconName>> = {
  task: 'checkbox-outline',
  note: 'document-text-outline',
  checklist: 'list-outline',
};
