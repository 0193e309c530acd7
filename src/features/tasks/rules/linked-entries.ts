import { originalIdOf } from '@/data/offline';
import type { Id, LinkedChecklist, LinkedNote, Project, Task } from '@/data/records';

export type LinkedType = 'note' | 'checklist';

/** A linked note or checklist as the tree shows it. The added fields exist only on this screen. */
export type LinkedResourceItem = LinkedNote &
  LinkedChecklist & {
    /** The item's first, temporary id. The row's key is made of it, and stays when the item's id changes. */
    _clientId?: Id;
    /** A new note whose text is still being typed. */
    _draft?: boolean;
    /** A checklist that the server is still making. */
    _creating?: boolean;
    _creationPromise?: Promise<unknown>;
    _creationKey?: string;
  };

export type LinkedResourceEntry = { type: LinkedType; item: LinkedResourceItem };

/** "project", or the id of a task. */
export type LinkedOwner = 'project' | Id;

/** What a project or a task may link, one of each. */
export const LINKED_RESOURCE_TYPES: readonly LinkedType[] = ['note', 'checklist'];

type List = readonly LinkedResourceItem[] | null;

const orderOf = ({ item }: LinkedResourceEntry) =>
  typeof item.linkOrder === 'number' && !Number.isNaN(item.linkOrder) ? item.linkOrder : Infinity;
const createdAt = ({ item }: LinkedResourceEntry) => Date.parse(item.createdAt ?? '') || 0;

const compare = (a: LinkedResourceEntry, b: LinkedResourceEntry): number => {
  const [left, right] = [orderOf(a), orderOf(b)];
  return left === right ? createdAt(a) - createdAt(b) : left < right ? -1 : 1;
};

/** An owner's linked items in the order in which they are shown. */
export const linkedEntries = (linkedNotes?: List, linkedChecklists?: List): LinkedResourceEntry[] =>
  [
    ...(linkedNotes ?? []).map((item) => ({ type: 'note' as const, item })),
    ...(linkedChecklists ?? []).map((item) => ({ type: 'checklist' as const, item })),
  ].sort(compare);

export const entriesOfOwner = (owner: Project | Task | null | undefined): LinkedResourceEntry[] =>
  owner ? linkedEntries(owner.linkedNotes, owner.linkedChecklists) : [];

type Typed = { type?: string } | null | undefined;

export const availableLinkedResourceTypes = (entries: readonly Typed[] = []): LinkedType[] =>
  LINKED_RESOURCE_TYPES.filter((type) => !entries.some((entry) => entry?.type === type));

/** Whether the owner has such an item already. Completed, unsaved and not yet created items count too. */
export const isLinkedResourceSlotOccupied = (entries: readonly Typed[] | undefined, type: string): boolean =>
  !availableLinkedResourceTypes(entries).includes(type as LinkedType);

/**
 * Identifies an item among all on the screen, also once a task made offline has its id from the server: the list below
 * it may be written in just then. Never split the key: local ids contain colons.
 */
export const linkedKey = (owner: LinkedOwner, { type, item }: LinkedResourceEntry): string =>
  `${originalIdOf(owner)}:${type}:${item._clientId || item._id}`;
