import type { Id, Project, Task } from '../records';
import { forgetKeys } from './send-once';

export const TASKS = '/api/tasks';
export const PROJECTS = '/api/projects';

/**
 * Call this when the field for a new task or project is closed or emptied. Until then, sending the same title
 * after a lost answer is a retry; from now on it means another record.
 */
export function forgetTypedTitles(): void {
  forgetKeys(TASKS);
  forgetKeys(PROJECTS);
}

type Content = { projects?: Project[]; tasksByProject?: Record<Id, Task[]> };

/** Whoever sends a title again although its record has been read wants another one. */
export function contentRead({ projects, tasksByProject }: Content): void {
  forgetKeys(PROJECTS, (typed) => !!projects?.some(({ name }) => name === typed.name));
  forgetKeys(
    TASKS,
    (typed) => !!tasksByProject?.[String(typed.projectId)]?.some(({ title }) => title === typed.title),
  );
}
