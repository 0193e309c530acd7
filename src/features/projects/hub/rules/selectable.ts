import { canAssignResource, canDeleteResource, canEditResource, canShareResource } from '@/data/permissions';
import type { ResourceItem } from '@/data/resource-item';
import type { HubView } from './views';

/** Whoever selects a card may do everything with it that is offered for a selection. */
export function canSelect(item: ResourceItem, view: HubView): boolean {
  if (view === 'assigned' || item.resourceType === 'task') return false;
  const canGiveOn = item.resourceType === 'note' ? canShareResource(item) : canAssignResource(item);
  return canEditResource(item) && canDeleteResource(item) && canGiveOn;
}
