import type { Id } from '../../records';
import type { Ledger } from '../ledger/ledger';
import type { Fields, OfflineOperation } from '../ledger/operation';
import { creationOf } from '../ledger/translator';
import { recordChangeOf } from './up-to-date';

/** A record that the server doesn't know yet, built from its queued changes; null if there is none. */
export function localRecordOf(ledger: Ledger, id: Id): Fields | null {
  const creation = creationOf(ledger, id);
  if (!creation) return null;
  const isSame = ({ resource_type, resource_id }: OfflineOperation) =>
    resource_type === creation.resource_type && resource_id === creation.resource_id;
  const changes = ledger.operations.filter(isSame).map((operation) => recordChangeOf(operation).fields);
  return Object.assign({}, ...changes);
}
