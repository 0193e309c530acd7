/*
 * Reads, creates and changes checklists, with their completion mode and progress. Reads go through
 * `get`, and the fresh ones add the time to the address and are not merged with a read in flight.
 * Changes to an existing checklist go through `change`, which sends them one after another, while
 * a creation is sent on its own. The completion mode is guarded by a revision: it is read first
 * and sent back with the new mode.
 */
import { now } from '@/platform/clock';
import { queryString } from '../connection/server-address';
import type { AuthUser, Checklist, ChecklistProgress, CompletionMode, Id, Person } from '../records';
import {
  dataOrBody,
  type Fields,
  get,
  KEEP_CACHE,
  type LookUp,
  lookUp,
  type Ok,
  ONLINE_ONLY,
  path,
  QUIET,
  type Saving,
  send,
  sendInTurn,
  turnOf,
  UNMERGED,
} from './call';
import { type AppDataFilter, scopePairs } from './scope';
import { targetWorkspace } from './target-workspace';

const CHECKLISTS = '/api/checklists';

/**
 * The active, archived and trashed lists differ only in `pairs`. The filter is spread later, so it
 * wins if both have a pair of the same name. A 404 gives an empty list.
 */
const listChecklists = (
  pairs: { q?: string; scope?: string },
  filter?: AppDataFilter | null,
  options?: LookUp,
) =>
  get<Checklist[]>(CHECKLISTS + queryString({ ...pairs, ...scopePairs(filter) }), {
    fallbackOn404: [],
    ...lookUp(options),
  });

export const getChecklists = (q = '', filter?: AppDataFilter | null, options?: LookUp) =>
  listChecklists({ q }, filter, options);
export const getArchivedChecklists = (filter?: AppDataFilter | null) =>
  listChecklists({ scope: 'archive' }, filter);
export const getTrashChecklists = (filter?: AppDataFilter | null) =>
  listChecklists({ scope: 'trash' }, filter);

type Freshness = { fresh?: boolean };
/**
 * The time in the address is not enough to keep two fresh reads apart if both get the same time,
 * so merging is switched off as well.
 */
const freshOptions = (fresh: boolean | undefined) => ({ ...QUIET, ...(fresh ? UNMERGED : {}) });
const freshPair = (fresh: boolean | undefined) => ({ _fresh: fresh ? now() : null });

/**
 * Whether a 403 deletes the stored copy is up to the caller here, through `optional`. The detail
 * and progress reads keep the copy in any case.
 */
export const getChecklist = (checklistId: Id, { fresh, ...options }: Freshness & LookUp = {}) => {
  // Begins with `&` because the address already has `?id=`. It is added outside the `path`
  // template, which would encode it to "%26_fresh%3D…" and so make it part of the id.
  const stamp = fresh ? `&_fresh=${now()}` : '';
  return get<Checklist>(path`/api/checklists?id=${checklistId}` + stamp, {
    ...freshOptions(fresh),
    ...lookUp(options),
  });
};

export type ChecklistDetail = {
  checklist: Checklist;
  modeInfo?: CompletionState;
  progress?: ChecklistProgress;
  files?: { _id: Id; taskId: string }[];
  users?: Person[];
  currentUser?: AuthUser;
};

export const getChecklistDetail = (checklistId: Id, { fresh }: Freshness = {}) =>
  get(path`/api/checklists/${checklistId}/detail` + queryString(freshPair(fresh)), {
    ...freshOptions(fresh),
    ...KEEP_CACHE,
  }).then(dataOrBody<ChecklistDetail>);

export async function createChecklist(
  fields?: Partial<Checklist> | null,
  workspaceId?: Id,
  saving?: Saving,
): Promise<Checklist> {
  // `workspaceId` comes after the spread, so the result of `targetWorkspace` replaces the one in
  // `fields`. As the function is async, an error thrown here reaches the caller as a rejected
  // promise.
  const body = { ...fields, workspaceId: targetWorkspace(workspaceId, fields?.workspaceId) };
  return send('POST', CHECKLISTS, body, { ...QUIET, ...saving });
}

/**
 * Writes to checklist c1 share the key "checklist:c1", so an edit followed by a deletion is sent
 * in that order, even if the edit fails. Progress of single items has keys of its own and doesn't
 * wait for these. `fields` is spread after `id`, so it must not hold another `id`.
 */
const change = <T = Checklist>(
  method: 'PUT' | 'PATCH' | 'DELETE',
  checklistId: Id,
  fields: Fields = {},
  options = {},
) =>
  sendInTurn<T>(
    turnOf('checklist', checklistId),
    method,
    CHECKLISTS,
    { id: checklistId, ...fields },
    { ...QUIET, ...options },
  );

/** To archive a single checklist, set `status: 'completed'`. */
export const updateChecklist = (checklistId: Id, fields: Partial<Checklist> & Fields, saving?: Saving) =>
  change('PUT', checklistId, fields, saving);
export const unarchiveChecklist = (checklistId: Id) => change('PATCH', checklistId, { action: 'unarchive' });
export const restoreChecklist = (checklistId: Id) => change('PATCH', checklistId, { action: 'restore' });
/** Moves it to the trash. */
export const deleteChecklist = (checklistId: Id) => change<Ok>('DELETE', checklistId);
/**
 * The same DELETE as moving to the trash: only `permanent` makes it final.
 */
export const removeChecklistForever = (checklistId: Id) =>
  change<Ok>('DELETE', checklistId, { permanent: true });

export type CompletionState = { completionMode: CompletionMode; completionRevision: number };

/**
 * Offers no choice of `fresh`, as the revision in this answer is what
 * `updateChecklistCompletionMode` has to send.
 */
export const getChecklistCompletionMode = (checklistId: Id) =>
  get<CompletionState>(path`/api/checklists/${checklistId}/mode?_fresh=${now()}`, freshOptions(true));

/**
 * Waits its turn behind earlier changes to the checklist, but is not queued while offline: sent
 * much later, it would carry a revision read long before.
 */
export const updateChecklistCompletionMode = (
  checklistId: Id,
  completionMode: CompletionMode,
  completionRevision: number,
) =>
  change(
    'PUT',
    checklistId,
    { completionMode, completionRevision, confirmCompletionModeChange: true },
    ONLINE_ONLY,
  );

export const getChecklistProgress = (
  checklistId: Id,
  { fresh, signal }: Freshness & { signal?: AbortSignal } = {},
) =>
  get<ChecklistProgress>(path`/api/checklists/${checklistId}/progress` + queryString(freshPair(fresh)), {
    ...freshOptions(fresh),
    // Also polled in the background, where a refused access must not delete the stored copy.
    ...KEEP_CACHE,
    signal,
  });
