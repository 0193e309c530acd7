import { serverIdOf } from '@/data/offline';
import type { Task } from '@/data/records';
import { now } from '@/platform/clock';

/** One opening of a new task's row, with the name typed so far. What ends it leaves the next one alone. */
export type CreateOpening = { key: number; text: string; isBeingSaved?: boolean; task?: Task };
export type SubtaskOpening = CreateOpening & { task: Task; depth: number };

export type CreateRows = {
  rootCreateOpen: CreateOpening | null;
  subtaskCreateTarget: SubtaskOpening | null;
  /** Also those that had to give way to another row or to a selection: their names wait here. */
  createOpenings: readonly CreateOpening[];
};

type Screen = { set: (change: (rows: CreateRows) => Partial<CreateRows>) => void };
type Field = { text: string; isBeingSaved?: boolean };

export const ifUnsaved = <T extends Field>(field: T | null | undefined): T | null =>
  field?.text.trim() && !field.isBeingSaved ? field : null;

const placeOf = (task?: Task) => (task ? serverIdOf(String(task._id)) : '');

// A row of an earlier run may still be open.
let lastKey = now();

/** Opens the one create row, at the top or below a task, with the name that was left unsaved there. */
export function openCreateRow(screen: Screen, under?: { task: Task; depth: number }): void {
  lastKey += 1;
  screen.set(({ createOpenings }) => {
    const left = createOpenings.find(
      (each) => ifUnsaved(each) && placeOf(each.task) === placeOf(under?.task),
    );
    const root = { key: lastKey, text: left?.text ?? '' };
    const subtask = under && { ...root, ...under };
    return {
      rootCreateOpen: subtask ? null : root,
      subtaskCreateTarget: subtask ?? null,
      createOpenings: [...createOpenings.filter((each) => each !== left && each.text), subtask ?? root],
    };
  });
}

/** Its name has been saved or given up. */
export function closeCreateRow(screen: Screen, opening: CreateOpening): void {
  opening.text = '';
  screen.set(({ rootCreateOpen, subtaskCreateTarget }) => ({
    rootCreateOpen: rootCreateOpen === opening ? null : rootCreateOpen,
    subtaskCreateTarget: subtaskCreateTarget === opening ? null : subtaskCreateTarget,
  }));
}
