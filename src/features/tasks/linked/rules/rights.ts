import { canEditResource, canEditTaskContent } from '@/data/permissions';
import type { Project, Task } from '@/data/records';

/** Whether the user may change what is linked to the task, or to the project itself without one. */
export const mayManageLinked = (project: Project | null, task: Task | undefined): boolean =>
  task ? canEditTaskContent(task) : canEditResource(project) && !project?.limitedContext;
