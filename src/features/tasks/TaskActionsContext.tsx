import { useRouter } from 'expo-router';
import { createContext, type ReactNode, useContext } from 'react';
import type { Task } from '@/data/records';
import { useTaskChanges } from './changes/useTaskChanges';
import { useTaskRemoval } from './changes/useTaskRemoval';
import { useCreateMenu } from './create/useCreateMenu';
import { useLinkedChanges } from './linked/useLinkedChanges';
import { useRemind } from './useRemind';

function useActions() {
  const router = useRouter();
  const changes = useTaskChanges();
  const removal = useTaskRemoval();
  const linked = useLinkedChanges();
  const menu = useCreateMenu();
  const remind = useRemind();
  const openChat = ({ _id, title = '' }: Task) =>
    router.push({ pathname: '/chat/[taskId]', params: { taskId: String(_id), title } });
  return { ...changes, ...removal, ...linked, ...menu, openChat, remind };
}

type TaskActions = ReturnType<typeof useActions>;

const TaskActionsContext = createContext<TaskActions | null>(null);

/** Creates the rows' actions once for all rows: there may be a thousand. */
export function TaskActionsProvider({ children }: { children: ReactNode }) {
  return <TaskActionsContext value={useActions()}>{children}</TaskActionsContext>;
}

export function useTaskActions(): TaskActions {
  const actions = useContext(TaskActionsContext);
  if (!actions) throw new Error('useTaskActions must be used inside the task screen');
  return actions;
}
