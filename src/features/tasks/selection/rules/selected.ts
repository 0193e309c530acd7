import type { Id, Task } from '@/data/records';
import { ancestorIds, type TaskIndex } from '../../rules/task-index';

export const selectedTasks = ({ tasks }: TaskIndex, ids: ReadonlySet<Id>): Task[] =>
  tasks.filter(({ _id }) => ids.has(String(_id)));

/** The selected tasks, without those below another selected one: an action on that one includes them. */
export function topSelected(index: TaskIndex, ids: ReadonlySet<Id>): Task[] {
  const selected = selectedTasks(index, ids);
  // Ids of tasks that have gone meanwhile don't count.
  const present = new Set(selected.map(({ _id }) => String(_id)));
  return selected.filter(({ _id }) => !ancestorIds(index, _id).some((id) => present.has(id)));
}
