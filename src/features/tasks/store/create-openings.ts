import { forgetTypedTitles } from '@/data/api';
import { serverIdOf } from '@/data/offline';
import type { Id, Task } from '@/data/records';
import { now } from '@/platform/clock';

/**
 * Only the task's id, since it is stored with the unsent name. The name stays on the device when the user
 * loses access to the project, but the task's data must not.
 */
type Parent = Pick<Task, '_id'>;

/**
 * The row for a new task, with the name typed so far. Each time it opens, it gets a new object, so that
 * closing an earlier one leaves a later one open.
 */
type Opening = {
  key: number;
  text: string;
  isBeingSaved?: boolean;
  /** An earlier run has ended during its save: the task may exist. */
  wasBeingSaved?: boolean;
};
export type SubtaskOpening = Opening & { task: Parent; depth: number };
export type CreateOpening = (Opening & { task?: undefined }) | SubtaskOpening;

export type CreateRows = {
  openRow: CreateOpening | null;
  /** The open row, and those that another row or a selection has closed, with their unsaved names. */
  createOpenings: readonly CreateOpening[];
};

type Screen = { set: (change: (rows: CreateRows) => Partial<CreateRows>) => void };
type Field = { text: string; isBeingSaved?: boolean };

export const ifUnsaved = <T extends Field>(field: T | null | undefined): T | null =>
  field?.text.trim() && !field.isBeingSaved ? field : null;

// Starts with the current time: keys must differ from those of rows that earlier runs have stored.
let lastKey = now();

/**
 * Opens the one create row, at the top or below a task, with the name that was left unsaved there. The row at the
 * top also gets the names typed below tasks that are no longer listed.
 */
export function openCreateRow(
  screen: Screen,
  under?: { task: Parent; depth: number },
  isListed: (id: Id) => boolean = () => true,
): void {
  const placeOf = (task?: Parent) => (task && isListed(task._id) ? serverIdOf(String(task._id)) : '');
  lastKey += 1;
  screen.set(({ createOpenings }) => {
    const left = createOpenings.find(
      (each) => ifUnsaved(each) && placeOf(each.task) === placeOf(under?.task),
    );
    const root = { key: lastKey, text: left?.text ?? '' };
    const openRow = under ? { ...root, task: { _id: under.task._id }, depth: under.depth } : root;
    const others = createOpenings.filter((each) => each !== left && each.text);
    return { openRow, createOpenings: [...others, openRow] };
  });
}

/** Closes a row whose name was saved or discarded. */
export function closeCreateRow(screen: Screen, opening: CreateOpening): void {
  opening.text = '';
  forgetTypedTitles();
  screen.set(({ openRow }) => ({ openRow: openRow === opening ? null : openRow }));
}
