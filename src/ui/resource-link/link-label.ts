import type { Reference } from '@/data/records';

export type ResourceLinkTarget = {
  projectId: string;
  taskId?: string;
  projectName: string;
  taskTitle: string | null;
  /** A press goes back to the task screen that the resource was opened from. */
  returnToTasks: boolean;
};

type Linked = {
  projectId?: Reference;
  projectName?: string | null;
  taskId?: Reference;
  taskTitle?: string | null;
};

type RouteParam = string | string[] | undefined;
type LinkParams = Partial<Record<'projectId' | 'projectName' | 'taskId' | 'taskTitle' | 'from', RouteParam>>;

const first = (param: RouteParam) => (Array.isArray(param) ? param[0] : param);
const idOf = (reference: Reference | undefined) =>
  (typeof reference === 'object' ? reference?._id : reference) || undefined;

/** Where a note or checklist belongs, or null. A loaded resource knows its task better than the route. */
export function linkLabelOf(
  resource: Linked | null | undefined,
  params: LinkParams = {},
): ResourceLinkTarget | null {
  const projectId = idOf(resource?.projectId) || first(params.projectId);
  const projectName = resource?.projectName || first(params.projectName);
  if (!projectId || !projectName) return null;
  const taskId = resource ? idOf(resource.taskId) : first(params.taskId);
  return {
    projectId,
    taskId: taskId || undefined,
    projectName,
    taskTitle: (taskId && (resource?.taskTitle || first(params.taskTitle))) || null,
    returnToTasks: first(params.from) === 'tasks',
  };
}

export const linkText = ({
  projectName,
  taskTitle,
}: Pick<ResourceLinkTarget, 'projectName' | 'taskTitle'>) =>
  taskTitle ? `${projectName} › ${taskTitle}` : projectName;
