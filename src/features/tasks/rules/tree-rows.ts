import { originalIdOf } from '@/data/offline';
import type { Id, Task } from '@/data/records';
import { type LinkedOwner, type LinkedResourceEntry, linkedKey } from './linked-entries';
import type { TaskIndex } from './task-index';

type InBranch = {
  /** 0 for a top task. Linked items and create rows have the depth of their task. */
  depth: number;
  /** The top task of the branch, which may be the row's own. */
  root: Task;
  /** Whether the row hangs on the line that is drawn below its top task. */
  branch: boolean;
  branchIndex?: number;
  branchCount?: number;
  /** Milliseconds until a row that has just appeared fades in. */
  revealDelay?: number;
};

type None<Keys extends string> = { [Key in Keys]?: undefined };

export type TaskRow = InBranch & {
  key: string;
  type: 'task';
  task: Task;
  /** For a top task the number of all tasks below it, for any other that of its children. */
  subCount: number;
  isExpanded: boolean;
  isSelected: boolean;
  /** In selection mode a press only selects the row. */
  isSelecting: boolean;
  unseenCount: number;
  hasChat: boolean;
  unreadChatCount: number;
  /** A new note is being written for the task. */
  hasNoteDraft: boolean;
};
export type LinkedRow = { key: string; type: 'linked'; owner: LinkedOwner; entry: LinkedResourceEntry } & (
  | (InBranch & { task: Task })
  | None<'task' | keyof InBranch>
);
export type CreateRow = InBranch & { key: string; type: 'create'; task: Task };
export type CreateRootRow = { key: string; type: 'createRoot' } & None<'task' | keyof InBranch>;

/** One row of the tree, which is drawn as a flat list. */
export type TaskTreeRow = TaskRow | LinkedRow | CreateRow | CreateRootRow;

export const CREATE_ROOT_KEY = 'create:root';

export const isTaskRow = (row: TaskTreeRow | undefined): row is TaskRow => row?.type === 'task';

/** It stays the same when a task made offline gets its id from the server. */
export const taskRowKey = (id: Id): string => originalIdOf(id);

const linkedRowKey = (owner: LinkedOwner, entry: LinkedResourceEntry): string =>
  `linked:${linkedKey(owner, entry)}`;

/** How long a task counts as just opened. */
export const TASK_REVEAL_WINDOW_MS = 350;
export const TASK_REVEAL_STEP_MS = 30;
export const TASK_REVEAL_MAX_MS = 240;

export type TreeState = {
  index: TaskIndex;
  /** The top tasks in the order in which they stand. */
  rootTasks: readonly Task[];
  expandedTaskIds: ReadonlySet<Id>;
  /** While there are any, the items linked to tasks are left out. */
  selectedTaskIds: ReadonlySet<Id>;
  /** The keys are "task:" and an id. */
  unseenActivityCounts?: Readonly<Record<string, number>>;
  chatTaskIds?: ReadonlySet<Id>;
  unreadChatByTask?: Readonly<Record<Id, number>>;
  linkedEntriesOf: (owner: LinkedOwner) => readonly LinkedResourceEntry[];
  showsCreateRoot: boolean;
  /** The task under which a new one is being named. */
  createUnder?: Id;
  /** The task that was opened a moment ago. */
  recentExpand?: Id | null;
};

/** The rows of the tree from top to bottom. */
export function buildTreeRows(state: TreeState): TaskTreeRow[] {
  const { index, expandedTaskIds, selectedTaskIds, linkedEntriesOf, createUnder } = state;
  const isSelecting = selectedTaskIds.size > 0;
  const rows: TaskTreeRow[] = linkedEntriesOf('project').map((entry) => ({
    key: linkedRowKey('project', entry),
    type: 'linked',
    owner: 'project',
    entry,
  }));
  if (state.showsCreateRoot) rows.push({ key: CREATE_ROOT_KEY, type: 'createRoot' });
  const shown = new Set<Id>();

  function walk(task: Task, depth: number, root: Task) {
    const id = String(task._id);
    // Corrupt data may have a cycle of parents, which must not end in an endless recursion.
    if (shown.has(id)) return;
    shown.add(id);
    const isExpanded = expandedTaskIds.has(id);
    const entries = linkedEntriesOf(id);
    rows.push({
      key: taskRowKey(id),
      type: 'task',
      task,
      depth,
      root,
      branch: depth > 0,
      subCount: depth > 0 ? index.childrenOf(id).length : index.countBelow(id),
      isExpanded,
      isSelected: selectedTaskIds.has(id),
      isSelecting,
      unseenCount: state.unseenActivityCounts?.[`task:${id}`] ?? 0,
      hasChat: state.chatTaskIds?.has(id) ?? false,
      unreadChatCount: state.unreadChatByTask?.[id] ?? 0,
      hasNoteDraft: entries.some(({ item }) => item._draft),
    });
    const start = rows.length;
    const place = { task, depth, root, branch: true };
    if (isExpanded && !isSelecting) {
      for (const entry of entries) {
        rows.push({ key: linkedRowKey(id, entry), type: 'linked', owner: id, entry, ...place });
      }
    }
    if (createUnder === id) rows.push({ key: `create:${taskRowKey(id)}`, type: 'create', ...place });
    if (isExpanded) for (const child of index.childrenOf(id)) walk(child, depth + 1, root);
    if (state.recentExpand === id) revealFrom(rows, start);
  }

  for (const task of state.rootTasks) {
    const start = rows.length;
    walk(task, 0, task);
    numberBranch(rows, start + 1);
  }
  return rows;
}

function revealFrom(rows: TaskTreeRow[], start: number): void {
  for (let at = start; at < rows.length; at += 1) {
    const delay = Math.min((at - start) * TASK_REVEAL_STEP_MS, TASK_REVEAL_MAX_MS);
    (rows[at] as InBranch).revealDelay = delay;
  }
}

function numberBranch(rows: TaskTreeRow[], start: number): void {
  const branchCount = rows.length - start;
  for (let at = start; at < rows.length; at += 1) {
    Object.assign(rows[at] as InBranch, { branchIndex: at - start, branchCount });
  }
}

/** The new rows, but with the old object of each row that hasn't changed: React then skips it. */
export function keepRows(before: readonly TaskTreeRow[], after: TaskTreeRow[]): readonly TaskTreeRow[] {
  const known = new Map(before.map((row) => [row.key, row]));
  const kept = after.map((row) => {
    const old = known.get(row.key);
    return old && isSameRow(old, row) ? old : row;
  });
  const isSame = kept.length === before.length && kept.every((row, at) => row === before[at]);
  return isSame ? before : kept;
}

/** Whether the row's own record, selection or arrow has changed, and not only what is around it. */
export const hasNews = (before: TaskTreeRow, after: TaskTreeRow): boolean =>
  before.task !== after.task ||
  (isTaskRow(before) &&
    isTaskRow(after) &&
    (before.isSelected !== after.isSelected || before.isExpanded !== after.isExpanded)) ||
  (after.type === 'linked' && !isSameEntry(before, after));

function isSameRow(before: TaskTreeRow, after: TaskTreeRow): boolean {
  const [old, fresh] = [before, after] as unknown as [Record<string, unknown>, Record<string, unknown>];
  for (const name in fresh) {
    const isSame = old[name] === fresh[name] || name === 'revealDelay';
    if (!isSame && !(name === 'entry' && isSameEntry(before, after))) return false;
  }
  return (before.branchIndex === undefined) === (after.branchIndex === undefined);
}

const isSameEntry = (before: TaskTreeRow, after: TaskTreeRow): boolean =>
  before.type === 'linked' && after.type === 'linked' && before.entry.item === after.entry.item;
