import type { OfflineOperation } from './operation';
import { parseFields } from './rows';

/**
 * An edit that follows an undecided one was made on a copy that showed it, which the server never had.
 * The fields of both keep the earlier base: a repeated value would else pass for unchanged and be merged away.
 */
export function withFirstBase(later: OfflineOperation, undecided: OfflineOperation): OfflineOperation {
  if (later.operation_type !== 'update' || later.resource_id !== undecided.resource_id) return later;
  if (later.base_data_json === null || undecided.base_data_json === null) return later;
  const base = parseFields(later.base_data_json);
  const first = parseFields(undecided.base_data_json);
  // A newer copy came from the server, without the undecided change. The answer to an earlier change is none:
  // the undecided one was laid over it, and has its revision.
  if (base.__v !== first.__v && String(base.__v) !== undecided.base_revision) return later;
  for (const name of Object.keys(undecided.payload)) if (name in later.payload) base[name] = first[name];
  return { ...later, base_data_json: JSON.stringify(base) };
}
