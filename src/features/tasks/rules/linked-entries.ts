import type { Id, LinkedChecklist, LinkedNote, Project, Task } from '@/data/records';

export type LinkedType = 'note' | 'checklist';

/** A linked note or checklist as the tree shows it. The marked fields exist on this screen only. */
export type LinkedResourceItem = LinkedNote &
  LinkedChecklist & {
    /** Stays when a stand-in id gives way to the server's, so that the row stays the same. */
    _clientId?: Id;
    /** A new note whose text is still being typed. */
    _draft?: boolean;
    /** A checklist that the server is still making. */
    _creating?: boolean;
    _creationPromise?: Promise<unknown>;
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

/** A completed item, one being made and an unsaved one take the place too. */
export const isLinkedResourceSlotOccupied = (entries: readonly Typed[] | undefined, type: string): boolean =>
  !availableLinkedResourceTypes(entries).includes(type as LinkedType);

/** Names an item among all that the screen shows. Local ids hold colons: never take it apart. */
export const linkedKey = (owner: LinkedOwner, { type, item }: LinkedResourceEntry): string =>
  `${owner}:${type}:${item._clientId || item._id}`;
