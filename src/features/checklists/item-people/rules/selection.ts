import type { ItemAction } from '@/data/api';
import { withOwnChanges } from '@/data/own-changes';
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

type Assigned = { userId?: Id; id?: Id; _id?: Id; actions?: readonly ItemAction[] };

/** The people who have the item now. Without a list of `actions`, a person gets those of `AT_FIRST`. */
export const selectionOf = (assignees: readonly Assigned[]): Selection =>
  new Map(
    assignees.map((person) => [
      personIdOf(person),
      Array.isArray(person.actions) ? inOrder(person.actions) : AT_FIRST,
    ]),
  );

/** Removes a person, or adds them at the end with the default rights. Who can't tick the item can't give that. */
export function togglePerson(selection: Selection, userId: Id, canComplete = true): Selection {
  const next = new Map(selection);
  const rights = AT_FIRST.filter((action) => canComplete || action !== 'complete');
  if (!next.delete(userId)) next.set(userId, rights);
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

/** The people who have the item `now`, with those and their rights that were changed here since `before`. */
export function withOwnPeople(
  before: readonly Assigned[],
  chosen: readonly ItemShare[],
  now: readonly Assigned[],
): ItemShare[] {
  const [old, own, present] = [selectionOf(before), selectionOf(chosen), selectionOf(now)];
  return withOwnChanges([...old.keys()], [...own.keys()], [...present.keys()]).map((userId) => ({
    userId,
    actions: inOrder(withOwnChanges(old.get(userId) ?? [], own.get(userId) ?? [], present.get(userId) ?? [])),
  }));
}
