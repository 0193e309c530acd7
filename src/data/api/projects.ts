/*
 * Reads and changes projects. The list reads share `listProjects` and differ only in the state
 * flag they add to the query. Creation goes through `sendOnce`, so that an unchanged retry keeps
 * its idempotency key. The later writes go through `change`, which sends them to the one
 * `PROJECTS` address with the id in the body and gives each project a turn of its own.
 */
import { queryString } from '../connection/server-address';
import type { Id, Project } from '../records';
import {
  type Fields,
  get,
  type LookUp,
  lookUp,
  type Ok,
  path,
  type Saving,
  sendInTurn,
  turnOf,
} from './call';
import { PROJECTS } from './creations';
import { type AppDataFilter, scopePairs } from './scope';
import { sendOnce } from './send-once';
import { targetWorkspace } from './target-workspace';

/**
 * The filter adds exactly one pair: `workspaceId` if it names one, otherwise `access`, which falls
 * back to `all`. So `getTrashProjects()` asks with `trash: true` and `access: 'all'`, and a null
 * filter does the same.
 */
const listProjects = (state: Record<string, true>, filter: AppDataFilter | null = {}, options?: LookUp) =>
  get<Project[]>(PROJECTS + queryString({ ...state, ...scopePairs(filter) }), lookUp(options));

export const getProjects = (filter?: AppDataFilter | null, options?: LookUp) =>
  listProjects({}, filter, options);
export const getArchivedProjects = (filter?: AppDataFilter | null) => listProjects({ archive: true }, filter);
export const getTrashProjects = (filter?: AppDataFilter | null) => listProjects({ trash: true }, filter);

export const getProject = (projectId: Id, options?: LookUp) =>
  get<Project>(path`/api/projects/${projectId}`, lookUp(options));

/**
 * `targetWorkspace` throws before anything is sent if no workspace is named. As the function is
 * async, the caller gets this as a rejected promise.
 */
export async function createProject(name: string, workspaceId: Id): Promise<Project> {
  return sendOnce('POST', PROJECTS, { name, workspaceId: targetWorkspace(workspaceId) });
}

/**
 * `fields` is spread after `id` and would win over it, so it must not contain an `id`: the turn
 * would still be that of `projectId`.
 */
const change = <T = Project>(
  method: 'PUT' | 'PATCH' | 'DELETE',
  projectId: Id,
  fields: Fields = {},
  saving?: Saving,
) => sendInTurn<T>(turnOf('project', projectId), method, PROJECTS, { id: projectId, ...fields }, saving);

/** `fields` may be just the new name. */
export const updateProject = (projectId: Id, fields: string | Fields, saving?: Saving) =>
  change('PUT', projectId, typeof fields === 'string' ? { name: fields } : fields, saving);
export const archiveProject = (projectId: Id) => change('PATCH', projectId, { action: 'archive' });
export const unarchiveProject = (projectId: Id) => change('PATCH', projectId, { action: 'unarchive' });
export const restoreProject = (projectId: Id) => change('PATCH', projectId, { action: 'restore' });
/** Moves it to the trash. */
export const deleteProject = (projectId: Id) => change<Ok>('DELETE', projectId);
/**
 * The same DELETE as in `deleteProject`: `forever` alone decides between the trash and final
 * removal.
 */
export const removeProjectForever = (projectId: Id) => change<Ok>('DELETE', projectId, { forever: true });
