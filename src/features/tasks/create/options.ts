import { canCreateProjectTasks, canEditTaskContent } from '@/data/permissions';
import type { LinkedChecklist, Project, Task } from '@/data/records';
import { isLinkedResourceSlotOccupied } from '../rules/linked-entries';
import { TASK_NEST_LIMIT } from '../rules/nesting';
import { mayEditProject } from '../rules/rights';

export type CreateChoice = 'task' | 'note' | 'checklistItem' | 'checklist' | 'link' | 'reminder';

/** The checklist to which items are added: an open one before a completed or deleted one. */
export const activeChecklist = (task: Task | undefined): LinkedChecklist | undefined =>
  task?.linkedChecklists?.find(({ isDeleted, status }) => !isDeleted && status !== 'completed') ??
  task?.linkedChecklists?.[0];

type Place = {
  task?: Task;
  depth: number;
  project: Project | null;
  /** The notes and checklists that are linked already. */
  entries: readonly { type: string }[];
  isTrash: boolean;
};

/** What can be created below `task`, or in the project itself if there is no task. */
export function createMenuOptions({ task, depth, project, entries, isTrash }: Place): CreateChoice[] {
  if (isTrash) return [];
  const canEdit = !!project?.workspaceId && (task ? canEditTaskContent(task) : mayEditProject(project));
  const canCreate = canCreateProjectTasks(project) && (!task || depth < TASK_NEST_LIMIT);
  const isFree = (type: string) => !isLinkedResourceSlotOccupied(entries, type);
  const offered: [CreateChoice, boolean][] = [
    ['task', canCreate],
    ['note', canEdit && isFree('note')],
    ['checklistItem', canEdit && !!activeChecklist(task)],
    ['checklist', canEdit && !activeChecklist(task) && isFree('checklist')],
    ['link', canEdit && !!task && (isFree('note') || isFree('checklist'))],
    ['reminder', !task],
  ];
  return offered.filter(([, isOffered]) => isOffered).map(([choice]) => choice);
}
