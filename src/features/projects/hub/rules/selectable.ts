import { canAssignResource, canDeleteResource, canEditResource, canShareResource } from '@/data/permissions';
import type { ResourceItem } from '@/data/resource-item';
import type { HubView } from './views';

/** Cards can be selected only if the user has the rights for every bulk action. */
export function canSelect(item: ResourceItem, view: HubView): boolean {
  if (view === 'assigned' || item.resourceType === 'task') return false;
  const canGiveOn = item.resourceType === 'note' ? canShareResource(item) : canAssignResource(item);
  return canEditResource(item) && canDeleteResource(item) && canGiveOn;
}
