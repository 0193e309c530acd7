import { now } from '@/platform/clock';
import { isSameContent } from '../is-same';
import {
  asOwn,
  type ConflictResolution,
  type Fields,
  isLocalId,
  type Ledger,
  METADATA_KEYS,
  type OfflineOperation,
  type SavedItem,
} from '../offline';
import { canBeCopied, hasLostRight, withCopy } from './copy-record';
import type { SyncConflict } from './list-conflicts';
import { isServersOwn, joinedItems, mergeItems } from './merge-items';
import { hasNewer, mergedBody, sentAgain } from './sent-again';

type Choice = {
  resolution: ConflictResolution;
  /** The server's version that the user saw. The conflict may have newer items by now. */
  seen: Fields | null;
  /** Whether the record has changed since the refusal, perhaps on this device. */
  isOutdated: boolean;
};

/** The queue after the user's choice about a refused change. */
export function withChoice(
  ledger: Ledger,
  refused: OfflineOperation,
  given: SyncConflict,
  { resolution, seen, isOutdated }: Choice,
): Ledger {
  // The server refuses a change only for what others have written since. With revision 0, the change is also
  // compared with what this device has written since.
  const conflict = isOutdated ? { ...given, server_revision: '0' } : given;
  const replace = (changed: OfflineOperation): Ledger => {
    // Over a newer version that the person has seen, it counts as written in this window. Otherwise the server still has
    // to compare it with what was written here, and does so only for another window.
    const chosen = hasNewer(refused, changed.base_revision) ? asOwn(changed) : changed;
    return {
      ...ledger,
      operations: ledger.operations.map((operation) => (operation === refused ? chosen : operation)),
    };
  };
  switch (resolution) {
    case 'server': {
      const isOver = !leavesRest(given) || !hasNewer(refused, given.server_revision);
      return replace(isOver ? done(refused) : sentAgain(refused, conflict, undisputed(given)));
    }
    case 'local':
      return replace(keptVersion(refused, conflict, seen));
    case 'merge':
      if (!given.safeMerge) {
        throw new Error('Bu çakışma güvenli biçimde otomatik birleştirilemez.');
      }
      return replace(sentAgain(refused, conflict, mergedBody(refused.payload, given.safeMerge)));
    case 'copy':
      if (!canBeCopied(given)) {
        throw new Error('Yerel kopya yalnızca not çakışmalarında desteklenir.');
      }
      return withCopy(ledger, refused, given);
  }
}

const done = (refused: OfflineOperation): OfflineOperation => ({
  ...refused,
  status: 'completed',
  updated_at: now(),
});

const saysNothing = (payload: Fields) => Object.keys(payload).every((name) => METADATA_KEYS.includes(name));

const without = (payload: Fields, isLeftOut: (name: string) => boolean): Fields =>
  Object.fromEntries(
    Object.entries(payload).filter(([name]) => METADATA_KEYS.includes(name) || !isLeftOut(name)),
  );

/**
 * What remains of a refused edit if the user takes the server's version: the fields that they weren't asked about
 * and that only they have changed.
 */
function undisputed(conflict: SyncConflict): Fields {
  const { resource_type, baseData, localData, serverData, fieldConflicts, conflict_type } = conflict;
  if (resource_type === 'checklist-progress') return {};
  // Without a disputed field, they were asked about the whole edit. Later edits may have replaced all disputed ones.
  const isAboutFields = conflict_type === 'field_conflict' || fieldConflicts.length > 0;
  const isDisputed = (name: string) =>
    fieldConflicts.includes(name) ||
    // A note's photos belong to its text.
    (name === 'images' && fieldConflicts.includes('richContent'));
  const isServers = (name: string) =>
    [baseData, serverData].some((copy) => isSameContent(localData[name], copy?.[name]));
  const fields = without(
    localData,
    (name) => !isAboutFields || name === 'items' || isDisputed(name) || isServers(name),
  );
  const items = joinedItems(conflict, 'server');
  return items && !isServersOwn(items, serverData) ? { ...fields, items } : fields;
}

/** Whether something of a refused edit is sent again though the user takes the server's version. */
export const leavesRest = (conflict: SyncConflict): boolean => !saysNothing(undisputed(conflict));

/**
 * The refused change of a user who keeps their own version. They have chosen it over `seen`, not over what was
 * written since: if that contradicts their version, the change is sent on the oldest revision, so that the
 * server refuses it and the user is asked again.
 */
function keptVersion(
  refused: OfflineOperation,
  conflict: SyncConflict,
  seen: Fields | null,
): OfflineOperation {
  const fields =
    refused.operation_type === 'create'
      ? freedOfPlace(refused, conflict)
      : { ...own(refused.payload, conflict), ...tickedOn(conflict) };
  const items = joinedItems({ ...conflict, serverData: seen }, 'local');
  if (!items) return sentAgain(refused, conflict, fields);
  const [before, present] = [seen, conflict.serverData].map((copy) => copy?.items as SavedItem[]);
  const merged = mergeItems(before!, items, present!);
  return merged
    ? sentAgain(refused, conflict, { ...fields, items: merged })
    : sentAgain(refused, { server_revision: '0', serverData: seen }, { ...fields, items });
}

/** What a tick names beside `done`, as the user saw it. With what was refused, it would be refused for ever. */
function tickedOn({ resource_type, serverData }: SyncConflict): Fields {
  if (resource_type !== 'checklist-progress' || !serverData) return {};
  const { revision, itemRevision, completionMode } = serverData;
  return { revision, itemRevision, completionMode };
}

/**
 * A change without the fields that it only repeats, though others have changed them. If it repeats all, the user has
 * chosen just these values.
 */
function own(payload: Fields, { baseData, serverData }: SyncConflict): Fields {
  const isRepeated = (name: string) =>
    baseData !== null &&
    serverData !== null &&
    isSameContent(payload[name], baseData[name]) &&
    !isSameContent(payload[name], serverData[name]);
  const fields = without(payload, isRepeated);
  return saysNothing(fields) ? payload : fields;
}

const LOST_PLACE = ['linked_resource_limit', 'deleted_on_server', 'dependency_conflict'];

/**
 * The body of a refused creation. It would be refused again if its place is full, deleted or shut: a note or
 * checklist is then created outside of its project or task, a subtask at the top level, and what can't stay in its
 * workspace in the personal one.
 */
function freedOfPlace({ resource_type, payload }: OfflineOperation, conflict: SyncConflict): Fields {
  const { conflict_type, workspace_id } = conflict;
  const hasLostPlace = hasLostRight(conflict) || LOST_PLACE.includes(conflict_type);
  if (hasLostPlace && resource_type !== 'task') {
    const { projectId, taskId, workspaceId = workspace_id, ...fields } = payload;
    const wasInside = projectId || taskId;
    return wasInside && !hasLostRight(conflict) ? { workspaceId, ...fields } : fields;
  }
  const { parentId, ...fields } = payload;
  const hasLostParent = conflict_type === 'validation_conflict' || isLocalId(parentId);
  return resource_type === 'task' && hasLostParent ? fields : payload;
}
