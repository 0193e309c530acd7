import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useStore } from '@/ui/hooks/useStore';
import { closeOpenSwipeRow } from '@/ui/open-swipe-row';
import { CreateMenu } from './create/CreateMenu';
import { useSaveNoteOnLeaving } from './create/useSaveNoteOnLeaving';
import { FloatingButtons } from './FloatingButtons';
import { TasksHeader } from './header/TasksHeader';
import { LoadFailure } from './opening/LoadFailure';
import { TasksScreenSkeleton } from './opening/TasksSkeleton';
import { usePeopleDirectory } from './opening/usePeopleDirectory';
import { useProjectLife } from './opening/useProjectLife';
import { useRouteTarget } from './opening/useRouteTarget';
import { TaskSearch } from './search/TaskSearch';
import { ScreenSheets } from './sheets/ScreenSheets';
import { TaskSheets } from './sheets/TaskSheets';
import { createTreeRows } from './store/rows';
import { createScreenState, renameTasks } from './store/screen-state';
import { createTaskStore } from './store/task-store';
import { TaskActionsProvider } from './TaskActionsContext';
import { TaskScreenContext, type TaskScreenValue, useProject, useTaskScreen } from './TaskScreenContext';
import { TaskTree } from './tree/TaskTree';
import { useKeyboard } from './useKeyboard';
import { useTaskScreenStyles } from './useTaskScreenStyles';

export type TasksScreenProps = {
  projectId: string;
  /** Shown until the project is loaded. */
  name: string;
  isTrash: boolean;
  /** Opens with the row for a new task. */
  createsTask: boolean;
  focus?: string;
  resource?: string;
};

function createStores({ projectId, isTrash, createsTask }: TasksScreenProps) {
  const screen = createScreenState(projectId, isTrash, createsTask);
  const data = createTaskStore(projectId, {
    isTrash,
    onNewIds: (ids) => renameTasks(screen, ids),
    onReload: () => screen.set(({ refreshKey }) => ({ refreshKey: refreshKey + 1 })),
  });
  return {
    projectId,
    isTrash,
    screen,
    data,
    treeRows: createTreeRows(data, screen, isTrash),
    list: { current: null },
  };
}

/** One project with its tasks. Needs a `key` for each project: its stores are created only once. */
export function TasksScreen(props: TasksScreenProps) {
  const [stores] = useState(() => createStores(props));
  const { keyboardHeight, ...keyboard } = useKeyboard(stores.list);
  const [opened] = useState<TaskScreenValue>(() => ({ ...stores, ...keyboard }));
  // Not part of the stores: the project may be restored while it is open, and what is being written stays.
  const isDeleted = useStore(
    { get: stores.data.getView, subscribe: stores.data.subscribe },
    ({ project }) => !!project?.isDeleted,
  );
  const context = isDeleted ? { ...opened, isTrash: true } : opened;
  useProjectLife(opened);
  return (
    <TaskScreenContext value={context}>
      <Body {...props} keyboardHeight={keyboardHeight} />
    </TaskScreenContext>
  );
}

function Body({ name, focus, resource, keyboardHeight }: TasksScreenProps & { keyboardHeight: number }) {
  const styles = useTaskScreenStyles();
  const { screen } = useTaskScreen();
  const state = useProject((view) => view.state);
  const title = useProject(({ project }) => project?.name) || name;
  usePeopleDirectory();
  useRouteTarget({ focus, resource });
  useSaveNoteOnLeaving();
  if (state === 'loading') return <TasksScreenSkeleton title={title} />;
  return (
    <View
      style={styles.container}
      onTouchStart={() => {
        closeOpenSwipeRow();
        if (screen.get().noteDraft) Keyboard.dismiss();
      }}
    >
      <TasksHeader title={title} />
      {state === 'failed' ? (
        <LoadFailure />
      ) : (
        <TaskActionsProvider>
          <TaskTree keyboardHeight={keyboardHeight} />
          <FloatingButtons />
        </TaskActionsProvider>
      )}
      <TaskSearch projectTitle={title} />
      <TaskSheets />
      <CreateMenu />
      <ScreenSheets />
    </View>
  );
}
