/*
 * Works out where a task sits: the project's name, then the titles from its topmost known parent
 * down to itself. `taskBreadcrumb` settles task and project from whichever shape it was given, and
 * `titlesDownTo` climbs the parents.
 */
import type { TaskDetail } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id, Project, Reference, Task } from '@/data/records';

/** The path to the subject of a thread. */
export type Breadcrumb = { label: string; projectId: Id | null; focusTaskId: Id | null };

export const joinPath = (parts: readonly (string | null | undefined)[]): string =>
  parts.filter(Boolean).join(' › ');

export const nameIn = (reference: Reference | undefined): string =>
  (reference as { name?: string } | null | undefined)?.name ?? '';

type Detail = Partial<TaskDetail> & Partial<Task>;

/** The way from the project down to the task. */
export function taskBreadcrumb(detail: Detail | null | undefined): Breadcrumb | null {
  // The argument is either a detail that wraps its task or the bare task.
  const task = (detail?.task ?? detail) as (Task & { project?: Pick<Project, '_id' | 'name'> }) | undefined;
  if (!task?._id) return null;
  const project = detail?.project ?? task.project;
  const projectId = referenceId(project) || referenceId(task.projectId);
  const projectName = project?.name || task.projectName || nameIn(task.projectId);
  const label = joinPath([projectName, ...titlesDownTo(task, detail?.tasks ?? [])]);
  // A path without a project's id leads nowhere, so it gives null even when there are titles.
  return projectId && label ? { label, projectId, focusTaskId: referenceId(task) } : null;
}

function titlesDownTo(task: Task, tasks: readonly Task[]): string[] {
  // The task comes last so that it replaces a listed copy with the same id.
  const byId = new Map([...tasks, task].map((known) => [referenceId(known), known]));
  const titles: string[] = [];
  const visited = new Set<Id>();
  let node: Partial<Task> | undefined = task;
  while (node) {
    const id = referenceId(node as Reference);
    // Stop if the parents form a circle.
    if (visited.has(id)) break;
    visited.add(id);
    if (node.title) titles.unshift(node.title);
    const parent: Reference | undefined = node.parentId;
    // The listed task is preferred, since a parent given as an object may hold only its id. An
    // unknown parent ends the climb.
    node = byId.get(referenceId(parent)) ?? (parent && typeof parent === 'object' ? parent : undefined);
  }
  return titles;
}
