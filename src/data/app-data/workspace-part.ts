import { referenceId } from '../identity';
import type { Id, Reference } from '../records';
import { readStoredLists } from '../workspaces/stored-workspaces';
import type { AppData } from './types';

const LISTS = [
  'projects',
  'archivedProjects',
  'trashProjects',
  'notes',
  'archivedNotes',
  'trashNotes',
  'checklists',
  'archivedChecklists',
  'trashChecklists',
  'assignedTasks',
] as const;

/** The workspace that a scope covers; none for the scope of everything. */
export async function workspaceOfScope(userKey: string, scopeKey: string): Promise<Id | undefined> {
  if (scopeKey.startsWith('workspace:')) return scopeKey.slice('workspace:'.length);
  if (scopeKey !== 'access:personal') return undefined;
  return (await readStoredLists(userKey))?.workspaces.find(({ type }) => type === 'personal')?._id;
}

/** The part of a copy of everything that belongs to one workspace. */
export function workspacePart(data: AppData, workspaceId: Id): AppData {
  const isHere = (record: { workspaceId?: Reference }) => referenceId(record.workspaceId) === workspaceId;
  const lists = LISTS.map((name) => [
    name,
    (data[name] as { workspaceId?: Reference }[] | undefined)?.filter(isHere),
  ]);
  const part: AppData = { ...data, ...Object.fromEntries(lists) };
  const known = new Set([part.projects, part.archivedProjects, part.trashProjects].flat().map(referenceId));
  const tasks = Object.entries(data.tasksByProject ?? {}).filter(([projectId]) => known.has(projectId));
  return { ...part, tasksByProject: Object.fromEntries(tasks) };
}
