import { referenceId } from '../identity';
import { ownEntry } from '../own-entry';
import type { Reference, Task } from '../records';

type Ordered = Pick<Task, '_id' | 'status' | 'order' | 'priority' | 'dueDate'>;
type Nested = { _id: string; parentId?: Reference };
type List<Item> = readonly Item[] | null | undefined;

const PRIORITY_RANK: Record<string, number> = { urgent: 0, high: 1, medium: 2, low: 3, onhold: 4 };

// What has no order or no readable due date comes after everything that has one.
const orderOf = (task: Ordered) => (Number.isFinite(task.order) ? (task.order as number) : Infinity);
const dueTimeOf = ({ dueDate }: Ordered) => (dueDate && new Date(dueDate).getTime()) || Infinity;
const rankOf = (task: Ordered) => ownEntry(PRIORITY_RANK, task.priority ?? 'medium') ?? 2;
const isDone = (task: Ordered) => Number(task.status === 'done');

const KEYS = [isDone, orderOf, rankOf, dueTimeOf];

function compareTasks(a: Ordered, b: Ordered): number {
  for (const key of KEYS) {
    const [left, right] = [key(a), key(b)];
    if (left !== right) return left < right ? -1 : 1;
  }
  return String(a._id).localeCompare(String(b._id));
}

export const sortTasks = <T extends Ordered>(tasks: List<T>): T[] => [...(tasks ?? [])].sort(compareTasks);

/**
 * One task of each circle of parents. Two people make a circle when each puts the other's task under their own, one of
 * them without a connection.
 */
function circleHeads<T extends Nested>(tasks: readonly T[]): Set<T> {
  // Only a task that has both a parent and a child can be in a circle: mostly there are few.
  const parents = new Set(tasks.map((task) => referenceId(task.parentId)));
  const inner = tasks.filter((task) => task.parentId && parents.has(String(task._id)));
  const byId = new Map(inner.map((task) => [String(task._id), task]));
  const seen = new Set<T>();
  const heads = new Set<T>();
  for (const task of inner) {
    const way = new Set<T>();
    let above: T | undefined = task;
    while (above && !seen.has(above)) {
      seen.add(above);
      way.add(above);
      above = byId.get(referenceId(above.parentId));
    }
    if (above && way.has(above)) heads.add(above);
  }
  return heads;
}

/** The tasks whose parent is not in the list, in the given order. Circles follow: nobody would see their tasks. */
export function topLevelTasks<T extends Nested>(tasks: List<T>): T[] {
  const ids = new Set(tasks?.map((task) => String(task._id)));
  return [
    ...(tasks ?? []).filter((task) => !ids.has(referenceId(task.parentId))),
    ...circleHeads(tasks ?? []),
  ];
}

/** The direct children of each task, by its id. What `topLevelTasks` takes out of a circle is no child. */
export function childrenByParent<T extends Nested>(tasks: List<T>): Map<string, T[]> {
  const heads = circleHeads(tasks ?? []);
  const children = new Map<string, T[]>();
  for (const task of tasks ?? []) {
    const parentId = referenceId(task.parentId);
    if (!parentId || heads.has(task)) continue;
    const siblings = children.get(parentId);
    if (siblings) siblings.push(task);
    else children.set(parentId, [task]);
  }
  return children;
}

export const countSubtasks = (tasks: List<Nested>, taskId: string): number =>
  (tasks ?? []).filter((task) => referenceId(task.parentId) === String(taskId)).length;
