import type { Fields, OfflineOperation } from './ledger/operation';
import { localIdsIn } from './ledger/references';
import { parseFields } from './ledger/rows';
import { isSameValue } from './repeated';

export const STATE_CHANGES = ['archive', 'unarchive', 'restore', 'trash'];

/** Adds a change to the queue, or merges it into an earlier one that was never sent. */
export function enqueueOperation(
  operations: readonly OfflineOperation[],
  added: OfflineOperation,
): OfflineOperation[] {
  const earlier = operations.filter(
    (operation) =>
      operation.resource_type === added.resource_type && operation.resource_id === added.resource_id,
  );
  const host = hostOf(earlier, added);
  if (!host) return [...operations, added];
  const merged = mergeInto(host, added);
  return operations.map((operation) => (operation === host ? merged : operation));
}

function hostOf(earlier: OfflineOperation[], added: OfflineOperation): OfflineOperation | undefined {
  const isUpdate = added.operation_type === 'update';
  if ((!isUpdate && added.operation_type !== 'progress') || added.attempt_count > 0) return undefined;
  const host = earlier
    .filter((operation) =>
      isUpdate
        ? ['create', 'update'].includes(operation.operation_type)
        : operation.request_path === added.request_path,
    )
    .at(-1);
  if (host?.status !== 'pending' || host.attempt_count > 0) return undefined;
  if (isMadeOnOlder(added, host) || isMadeWithout(added, host)) return undefined;
  // A change that waits for another record's id would delay the one that it is merged with.
  if (dependencyOf(added) || (isUpdate && host.operation_type === 'update' && dependencyOf(host))) {
    return undefined;
  }
  const setsState = added.payload.status !== undefined;
  if (setsState && takesBack(host)) return undefined;
  const isOvertaking = earlier.some(
    ({ id, operation_type }) => id > host.id && STATE_CHANGES.includes(operation_type),
  );
  return setsState && isOvertaking ? undefined : host;
}

/** Whether a task was submitted for approval, and this change takes that back: only "todo" does. */
const takesBack = ({ payload, base_data_json }: OfflineOperation): boolean =>
  payload.status === 'todo' && parseFields(base_data_json).reviewState === 'pending';

/** Whether the changes come from two windows of the browser. Neither shows what the other has queued. */
export const isOfAnotherWindow = (one: OfflineOperation, other: OfflineOperation): boolean =>
  one.payload.window !== other.payload.window;

/** Whether `later` comes from an editor with an older copy: its user hasn't seen what changed since. */
export const isMadeOnOlder = (later: OfflineOperation, earlier: OfflineOperation): boolean =>
  isOfAnotherWindow(later, earlier) ||
  (later.base_revision !== null && Number(later.base_revision) < Number(earlier.base_revision ?? 0));

/**
 * Whether a save of a list comes from a screen that didn't show the items of the earlier one, as when somebody else has
 * changed them too, or the user has just chosen them in a conflict.
 */
export const isMadeWithout = (later: OfflineOperation, { payload }: OfflineOperation): boolean =>
  'items' in payload &&
  'items' in later.payload &&
  !isSameValue('items', parseFields(later.base_data_json), payload);

/**
 * Adds the fields of the later change to the earlier one, which keeps its revision: what others have changed
 * since then still leads to a conflict.
 */
function mergeInto(host: OfflineOperation, added: OfflineOperation): OfflineOperation {
  const { id, _id, baseRevision, clientOperationId, ...fields } = added.payload;
  const payload: Fields = { ...host.payload, ...fields, ...withKey(host, String(clientOperationId)) };
  if (
    host.operation_type !== 'create' &&
    host.payload.baseRevision === undefined &&
    baseRevision !== undefined
  ) {
    payload.baseRevision = baseRevision;
  }
  const merged = { ...host, payload, base_data_json: joinedBase(host, added), updated_at: added.updated_at };
  return { ...merged, depends_on_resource_id: dependencyOf(merged) };
}

const MOST_KEYS = 20;

/** The keys of what has joined the change, by which `wasQueued` finds it. */
export const withKey = ({ payload }: OfflineOperation, key: string): Fields => ({
  clientOperationId: [...String(payload.clientOperationId ?? '').split(' '), key].slice(-MOST_KEYS).join(' '),
});

/** The copy that each field was changed on: the record may have been read again between the two changes. */
function joinedBase(host: OfflineOperation, added: OfflineOperation): string | null {
  if (host.base_data_json === null || added.base_data_json === null) return host.base_data_json;
  const later = parseFields(added.base_data_json);
  const names = Object.keys(added.payload).filter((name) => !(name in host.payload) && name in later);
  if (names.length === 0) return host.base_data_json;
  const fresh = Object.fromEntries([...names, '__v'].map((name) => [name, later[name]]));
  return JSON.stringify({ ...parseFields(host.base_data_json), ...fresh });
}

/** Another record made offline whose id the server must assign first; null if there is none. */
export const dependencyOf = ({ payload, resource_id }: OfflineOperation): string | null =>
  localIdsIn(payload).find((id) => id !== resource_id) ?? null;
