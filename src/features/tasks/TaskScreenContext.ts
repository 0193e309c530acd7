import { createContext, useContext } from 'react';
import type { Id } from '@/data/records';
import { useStore } from '@/ui/hooks/useStore';
import type { RowListHandle } from '@/ui/row-list';
import type { TreeRows } from './store/rows';
import type { ScreenState, ScreenStore } from './store/screen-state';
import type { ProjectView, TaskStore } from './store/task-store';

/** What every part of one open task screen works on. */
export type TaskScreenValue = {
  projectId: Id;
  /** Set for a project in the trash: it can be viewed, but not changed. */
  isTrash: boolean;
  /** The project and its tasks: see the top of `store/task-store.ts`. */
  data: TaskStore;
  /** What the screen shows: open branches, the selection, open sheets. */
  screen: ScreenStore;
  treeRows: TreeRows;
  list: { current: RowListHandle | null };
  /** Scrolls the field with the focus above the keyboard, after `delay` milliseconds. */
  keepFocusedInputVisible: (delay?: number) => void;
  /** By these it knows the list's own fields, and follows whoever writes another line. */
  listEvents: { onFocus: () => void; onContentSizeChange: () => void };
};

export const TaskScreenContext = createContext<TaskScreenValue | null>(null);

export function useTaskScreen(): TaskScreenValue {
  const value = useContext(TaskScreenContext);
  if (!value) throw new Error('useTaskScreen must be used inside the task screen');
  return value;
}

/** Reads the project. Renders again only when `select` returns another value. */
export function useProject<T>(select: (view: ProjectView) => T): T {
  const { data } = useTaskScreen();
  return useStore({ get: data.getView, subscribe: data.subscribe }, select);
}

/** Reads the screen's state in the same way. */
export function useScreen<T>(select: (state: ScreenState) => T): T {
  const { screen } = useTaskScreen();
  return useStore(screen, select);
}

export const useIsSelecting = (): boolean => useScreen(({ selectedTaskIds }) => selectedTaskIds.size > 0);
