import type { OfflineOperation } from './ledger/operation';
import { parseFields } from './ledger/rows';
import { METADATA_KEYS } from './metadata-keys';

/**
 * An edit that follows an undecided one was made on a copy that showed it, which the server never had.
 * The fields of both keep the earlier base: a repeated value would else pass for unchanged and be merged away.
 */
export function withFirstBase(later: OfflineOperation, undecided: OfflineOperation): OfflineOperation {
  if (later.operation_type !== 'update' || later.resource_id !== undecided.resource_id) return later;
  if (later.base_data_json === null || undecided.base_data_json === null) return later;
  const base = parseFields(later.base_data_json);
  const first = parseFields(undecided.base_data_json);
  const shared = Object.keys(undecided.payload).filter(
    (name) => name in later.payload && !METADATA_KEYS.includes(name),
  );
  const covered = shared.filter(
    (name) => JSON.stringify(base[name]) === JSON.stringify(undecided.payload[name]),
  );
  // A newer copy came from the server. The answer to an earlier change is none, and has the same revision.
  const isNewer = base.__v !== first.__v && String(base.__v) !== undecided.base_revision;
  const names = isNewer ? covered : shared;
  if (names.length === 0) return later;
  const earlier = Object.fromEntries(names.map((name) => [name, first[name]]));
  const changed = { ...later, base_data_json: JSON.stringify({ ...base, ...earlier }) };
  return covered.length > 0 ? onFirstRevision(changed, undecided) : changed;
}

/** What the undecided edit covered on the screen was not seen, however new the copy beneath it. */
function onFirstRevision(later: OfflineOperation, { base_revision, payload }: OfflineOperation) {
  const isOlder = base_revision !== null && Number(base_revision) < Number(later.base_revision);
  if (!isOlder || later.attempt_count > 0) return later;
  return { ...later, payload: { ...later.payload, baseRevision: payload.baseRevision }, base_revision };
}
