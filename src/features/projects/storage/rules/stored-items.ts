import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { canDeleteResource } from '@/data/permissions';
import type { Id, IsoTime, Reference, ResourceType, Task } from '@/data/records';
import { type ResourceItem, tagged } from '@/data/resource-item';
import { isResourceAssignedToUser } from '@/data/tasks';

export type ContentFilter = 'all' | ResourceType;

// Items without a time sort last.
const time = (value: IsoTime | null | undefined): number => Date.parse(value ?? '') || 0;
const updatedAt = (item: ResourceItem) => time(item.updatedAt);
const archivedAt = (item: ResourceItem) => time(item.archivedAt) || updatedAt(item);

const newestFirst = (items: readonly ResourceItem[], at: (item: ResourceItem) => number): ResourceItem[] =>
  [...items].sort((one, other) => at(other) - at(one));

/** The project in which an item lies, or "". */
export const placeOf = (item: ResourceItem): Id =>
  'projectId' in item ? referenceId(item.projectId as Reference) : '';

/** Leaves out the contents of projects that are behind their PIN. */
export const openItems = (
  items: readonly ResourceItem[],
  isShut: (projectId: Id) => boolean,
): ResourceItem[] => items.filter((item) => !placeOf(item) || !isShut(placeOf(item)));

/** What was archived last comes first. */
export function archivedItems(data: AppData | null, tasks: readonly Task[]): ResourceItem[] {
  const resources = newestFirst(
    [
      ...tagged('project', data?.archivedProjects),
      ...tagged('note', data?.archivedNotes),
      ...tagged('checklist', data?.archivedChecklists),
    ],
    updatedAt,
  );
  return newestFirst([...resources, ...tagged('task', tasks)], archivedAt);
}

/** The items that the user may delete for good, except those only assigned to or shared with the user. */
export function trashedItems(data: AppData | null): ResourceItem[] {
  const isOwn = (item: ResourceItem) =>
    item.isOwnedByMe || !isResourceAssignedToUser(item, data?.currentUser);
  const items = [
    ...tagged('project', data?.trashProjects),
    ...tagged('note', data?.trashNotes),
    ...tagged('checklist', data?.trashChecklists),
  ].filter((item) => canDeleteResource(item) && isOwn(item));
  return newestFirst(items, updatedAt);
}

export const ofType = (items: readonly ResourceItem[], filter: ContentFilter): readonly ResourceItem[] =>
  filter === 'all' ? items : items.filter(({ resourceType }) => resourceType === filter);
