import { referenceId } from '@/data/identity';
import type { Id, Task } from '@/data/records';
import { childrenByParent, sortTasks } from '@/data/tasks';

/** A project's tasks by id and by parent. Built once for each new list of tasks. */
export type TaskIndex = {
  tasks: readonly Task[];
  get(id: Id | null | undefined): Task | undefined;
  /** The direct children in their order. */
  childrenOf(id: Id): readonly Task[];
  /** How many tasks lie below this one, at any depth. */
  countBelow(id: Id): number;
};

const NONE: readonly Task[] = [];

export const parentIdOf = (task: Pick<Task, 'parentId'> | undefined): Id => referenceId(task?.parentId);

export function indexTasks(tasks: readonly Task[]): TaskIndex {
  const byId = new Map(tasks.map((task) => [String(task._id), task]));
  const children = childrenByParent(tasks);
  const sorted = new Map<Id, readonly Task[]>();
  const counts = new Map<Id, number>();

  function childrenOf(id: Id): readonly Task[] {
    const known = sorted.get(id);
    if (known) return known;
    const list = children.get(id);
    const inOrder = list ? sortTasks(list) : NONE;
    sorted.set(id, inOrder);
    return inOrder;
  }

  function countBelow(id: Id): number {
    if (!children.has(id)) return 0;
    const known = counts.get(id);
    if (known !== undefined) return known;
    const seen = new Set([id]);
    // The loop also reaches what is added to the set meanwhile. It ends, even if parents form a cycle.
    for (const each of seen) for (const child of children.get(each) ?? NONE) seen.add(String(child._id));
    counts.set(id, seen.size - 1);
    return seen.size - 1;
  }

  return { tasks, get: (id) => byId.get(String(id)), childrenOf, countBelow };
}

/** These tasks, and everything below them. */
export function branchOf(index: TaskIndex, ids: readonly Id[]): Task[] {
  const found = new Set(ids.map(String));
  // The loop also reaches what is added to the set meanwhile.
  for (const id of found) for (const child of index.childrenOf(id)) found.add(String(child._id));
  return [...found].flatMap((id) => index.get(id) ?? []);
}

/** The ids of a task's ancestors, nearest first. The last one may be a parent that isn't in the list. */
export function ancestorIds(index: TaskIndex, id: Id): Id[] {
  const ids: Id[] = [];
  const seen = new Set([String(id)]);
  for (
    let above = parentIdOf(index.get(id));
    above && !seen.has(above);
    above = parentIdOf(index.get(above))
  ) {
    seen.add(above);
    ids.push(above);
  }
  return ids;
}
