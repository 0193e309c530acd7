import { formatDeviceDateTime } from '@/data/device-time';
import type { Project } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import type { IconName } from '@/ui/icons';

export type ProjectCardMode = 'active' | 'archive' | 'trash' | 'assigned';

/** Whether the card offers to approve the project's tasks: to those who may, but not in archive or trash. */
export const canReview = (project: Project, mode: ProjectCardMode): boolean =>
  !!project.canReviewTasks && mode !== 'trash' && mode !== 'archive';

export function pendingReviews(project: Project, mode: ProjectCardMode): number {
  const count = Number(project.pendingReviewCount);
  return canReview(project, mode) && count > 0 ? count : 0;
}

export type SummaryRow = {
  key: 'tasks' | 'subtasks' | 'notes' | 'checklists';
  icon: IconName;
  count: number;
};

/** How many tasks, subtasks, notes and checklists a project has, without those of which it has none. */
export function summaryRows(tasks: readonly TaskPreview[], linked: readonly LinkedPreview[]): SummaryRow[] {
  const subtasks = tasks.filter(({ isSubtask }) => isSubtask).length;
  const notes = linked.filter(({ type }) => type === 'note').length;
  const rows: SummaryRow[] = [
    { key: 'tasks', icon: 'list-outline', count: tasks.length - subtasks },
    { key: 'subtasks', icon: 'git-branch-outline', count: subtasks },
    { key: 'notes', icon: 'document-text-outline', count: notes },
    { key: 'checklists', icon: 'checkbox-outline', count: linked.length - notes },
  ];
  return rows.filter(({ count }) => count > 0);
}

/** A locked project's card shows only its name, and so does every card until it is known what is locked. */
export const showsContent = (isLocked: boolean | null): boolean => isLocked === false;

export function lastUpdatedText({ updatedAt, createdAt }: Project, language: string): string {
  return formatDeviceDateTime(updatedAt || createdAt, language, {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });
}
