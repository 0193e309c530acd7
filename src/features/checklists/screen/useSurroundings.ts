import { api } from '@/data/api';
import type { Id, Person } from '@/data/records';
import { useLoad } from '@/ui/hooks/useLoad';
import type { TaskDates } from '../item-facts/dates';
import type { ReviewRights } from '../rules/rights';

const LOOK_UP = { optional: true } as const;

/** Whether the work of a project needs approval, and whether the viewer gives it. */
export function useProjectReview(projectId: Id): ReviewRights | null {
  const { data = null } = useLoad(
    async () => {
      const { requireTaskApproval, canReviewTasks } = await api.getProject(projectId, LOOK_UP);
      return { requireApproval: !!requireTaskApproval, canReview: !!canReviewTasks };
    },
    { of: projectId, when: projectId !== '' },
  );
  return data;
}

export function useTaskDates(taskId: Id): TaskDates | null {
  const { data = null } = useLoad(
    async () => {
      const { startDate = null, dueDate = null } = await api.getTask(taskId, LOOK_UP);
      return { startDate, dueDate };
    },
    { of: taskId, when: taskId !== '' },
  );
  return data;
}

const NOBODY: readonly Person[] = [];

/** The people of the workspace in which a new checklist is made. */
export function useWorkspacePeople(workspaceId: Id, isWanted: boolean): readonly Person[] {
  const { data } = useLoad(() => api.getUsers({ workspaceId, ...LOOK_UP }), {
    of: workspaceId,
    when: isWanted && workspaceId !== '',
  });
  return Array.isArray(data) ? data : NOBODY;
}
