import type { ItemAction } from '@/data/api';
import type { ChecklistItem, Id } from '@/data/records';
import { personIdOf } from '../../rules/actors';

/** The rights that can be given on one item, in the order in which they are shown and saved. */
export const ITEM_PERMISSIONS: readonly ItemAction[] = ['complete', 'edit', 'comment'];
const AT_FIRST: readonly ItemAction[] = ['complete', 'comment'];

export type ChecklistItemAssignee = NonNullable<ChecklistItem['assignees']>[number];
export type ItemShare = { userId: Id; actions: ItemAction[] };

/** The chosen people with their rights, in the order in which they were chosen. */
export type Selection = ReadonlyMap<Id, readonly ItemAction[]>;

const inOrder = (actions: readonly string[]) => ITEM_PERMISSIONS.filter((each) => actions.includes(each));

/**
 * The people who have the item now. An empty list of actions means read-only; without one, `AT_FIRST` holds.
 */
export const selectionOf = (assignees: readonly ChecklistItemAssignee[]): Selection =>
  new Map(
    assignees.map((person) => [
      personIdOf(person),
      Array.isArray(person.actions) ? inOrder(person.actions) : AT_FIRST,
    ]),
  );

/** Removes a person, or adds them at the end with the default rights. */
export function togglePerson(selection: Selection, userId: Id): Selection {
  const next = new Map(selection);
  if (!next.delete(userId)) next.set(userId, AT_FIRST);
  return next;
}

export function toggleAction(selection: Selection, userId: Id, action: ItemAction): Selection {
  const actions = selection.get(userId) ?? [];
  const others = actions.filter((each) => each !== action);
  const changed = others.length < actions.length ? others : inOrder([...actions, action]);
  return new Map(selection).set(userId, changed);
}

export const sharesOf = (selection: Selection): ItemShare[] =>
  [...selection].map(([userId, actions]) => ({ userId, actions: [...actions] }));
