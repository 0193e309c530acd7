import type { Task } from '@/data/records';
import { mayAssignTask, mayDeleteTask } from '../rules/task-rights';
import { toggled } from '../store/state';
import { useTaskScreen } from '../TaskScreenContext';

/** What the presses on a task's row do to the selection. */
export function useRowSelection() {
  const { data, screen, isTrash } = useTaskScreen();

  const toggle = ({ _id }: Task) =>
    screen.set(({ selectedTaskIds }) => ({ selectedTaskIds: toggled(selectedTaskIds, String(_id)) }));

  return {
    toggle,
    /** A long press begins the selection, for who may do something with it. */
    hold(task: Task) {
      const { project } = data.getView();
      if (isTrash || !mayDeleteTask(task, project) || !mayAssignTask(task, project)) return;
      screen.set({ rootCreateOpen: false, subtaskCreateTarget: null, searchOpen: false, searchQuery: '' });
      toggle(task);
    },
  };
}
