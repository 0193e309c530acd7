import type { BulkResourceOperation } from '../api';
import type { Id, Person, ResourceType } from '../records';

type Entry = Id | Partial<Person>;
export type BulkItem = {
  _id: Id;
  resourceType?: ResourceType;
  sharedWith?: readonly Entry[];
  assignees?: readonly Entry[];
  effectivePermissions?: readonly string[];
};

const idOf = (entry: Entry): Id =>
  String(typeof entry === 'string' ? entry : entry?.userId || entry?._id || entry?.id || '');

const peopleOf = ({ resourceType, sharedWith, assignees }: BulkItem): Id[] =>
  ((resourceType === 'note' ? sharedWith : assignees) ?? []).map(idOf).filter(Boolean);

/** Everybody who is on at least one of the items: the sheet for all items begins with these people chosen. */
export const peopleOnAny = (items: readonly BulkItem[]): Id[] => [...new Set(items.flatMap(peopleOf))];

/** Each item keeps its own people, except those who were deselected, and gets those who were added. */
export function bulkAssignments(items: readonly BulkItem[], chosen: readonly Id[]): BulkResourceOperation[] {
  const before = peopleOnAny(items);
  const added = chosen.filter((id) => !before.includes(id));
  return items.map((item) => ({
    resourceType: item.resourceType ?? 'project',
    id: item._id,
    action: 'assign',
    assignees: [...peopleOf(item).filter((id) => chosen.includes(id)), ...added],
  }));
}
