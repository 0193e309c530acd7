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

export const peopleOf = ({ resourceType, sharedWith, assignees }: BulkItem): Id[] =>
  ((resourceType === 'note' ? sharedWith : assignees) ?? []).map(idOf).filter(Boolean);

/** Everybody who is on at least one of the items: the sheet for all items begins with these people chosen. */
export const peopleOnAny = (items: readonly BulkItem[]): Id[] => [...new Set(items.flatMap(peopleOf))];

/** Those of them who aren't on all of the items. */
export const peopleOnSome = (items: readonly BulkItem[]): Id[] =>
  peopleOnAny(items).filter((id) => !items.every((item) => peopleOf(item).includes(id)));
