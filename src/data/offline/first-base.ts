import type { OfflineOperation } from './ledger/operation';
import { parseFields } from './ledger/rows';
import { isOfAnotherWindow } from './merge';
import { METADATA_KEYS } from './metadata-keys';
import { isSameValue } from './repeated';

/**
 * Corrects the base of an edit (`later`) that stands behind another one of the same record (`undecided`),
 * which waits for the user's decision, as after a refusal. `later` was made on a copy that showed the
 * undecided values, though the server never had them. So fields that both edits set get the base of
 * `undecided`: otherwise a value that `later` repeats would count as unchanged, and a merge would drop it.
 */
export function withFirstBase(later: OfflineOperation, undecided: OfflineOperation): OfflineOperation {
  if (later.operation_type !== 'update' || later.resource_id !== undecided.resource_id) return later;
  if (isOfAnotherWindow(later, undecided)) return later;
  if (later.base_data_json === null || undecided.base_data_json === null) return later;
  const base = parseFields(later.base_data_json);
  const first = parseFields(undecided.base_data_json);
  const shared = Object.keys(undecided.payload).filter(
    (name) => name in later.payload && !METADATA_KEYS.includes(name),
  );
  const covered = shared.filter((name) => isSameValue(name, base, undecided.payload));
  // Whether the server sent a newer copy between the two edits. The answer to an earlier change doesn't
  // count: its revision was also written into the undecided edit.
  // With 0 the revision is unknown, since the editor showed another copy than the stored one.
  const isNewer = base.__v === 0 || (base.__v !== first.__v && String(base.__v) !== undecided.base_revision);
  const names = isNewer ? covered : shared;
  if (names.length === 0) return later;
  const earlier = Object.fromEntries(names.map((name) => [name, first[name]]));
  const changed = { ...later, base_data_json: JSON.stringify({ ...base, ...earlier }) };
  return onFirstRevision(changed, undecided);
}

/**
 * The undecided edit hid the server's values on the screen. So the later edit gets the older revision of the
 * undecided one, or it would overwrite what the user hasn't seen.
 */
function onFirstRevision(later: OfflineOperation, { base_revision, payload }: OfflineOperation) {
  const isOlder = base_revision !== null && Number(base_revision) < Number(later.base_revision);
  if (!isOlder) return later;
  return { ...later, payload: { ...later.payload, baseRevision: payload.baseRevision }, base_revision };
}
