import type { Checklist, Note, Project, Task } from '../records';
import { cacheKey, forgetCacheKeys } from './cache-key';
import { forgetRecentNotes } from './recent-notes';
import { makeRecordCache } from './record-cache';

const checklists = makeRecordCache<Checklist>();
const notes = makeRecordCache<Note>();
const projects = makeRecordCache<Project>();
const projectTasks = new Map<string, Task[]>();

export const cacheChecklist = checklists.merge;
export const cacheChecklists = checklists.mergeAll;
export const getCachedChecklist = checklists.get;
/** @deprecated Only those seen since the app was opened: take `checklists` of `getAppDataSnapshot` in `data/app-data`. */
export const getCachedChecklists = checklists.all;
export const removeCachedChecklist = checklists.remove;

export const cacheNote = notes.merge;
export const cacheNotes = notes.mergeAll;
export const getCachedNote = notes.get;
/** @deprecated Only those seen since the app was opened: take `notes` of `getAppDataSnapshot` in `data/app-data`. */
export const getCachedNotes = notes.all;
export const removeCachedNote = notes.remove;

export const cacheProject = projects.merge;
export const cacheProjects = projects.mergeAll;
/** @deprecated Changes made elsewhere don't reach this copy: take `findCachedEntity` of `data/app-data`. */
export const getCachedProject = projects.get;

/** Replaces the project's list whole. */
export function cacheProjectTasks(
  projectId: string | null | undefined,
  tasks: Task[] | null | undefined,
): Task[] {
  const list = tasks ?? [];
  if (projectId) projectTasks.set(cacheKey(projectId), list);
  return list;
}

/**
 * Undefined, not an empty list, if the project's tasks aren't known.
 * @deprecated Changes made elsewhere don't reach this copy: take `tasksByProject` of `getAppDataSnapshot` in
 * `data/app-data`.
 */
export const getCachedProjectTasks = (projectId: string | null | undefined): Task[] | undefined =>
  projectId ? projectTasks.get(cacheKey(projectId)) : undefined;

export function clearResourceCaches(): void {
  for (const cache of [checklists, notes, projects, projectTasks]) cache.clear();
  forgetRecentNotes();
  forgetCacheKeys();
}
