import { asOwn, type Ledger, newKey, type OfflineOperation, parseFields } from '../offline';
import { sentAgain } from './sent-again';

/**
 * The queue after the server has refused a new note as too long: the note is made without its text, which follows as a
 * change. Otherwise nobody could open the note to shorten it.
 */
export function withTextApart(ledger: Ledger, refused: OfflineOperation): Ledger {
  const { richContent, ...rest } = asOwn(refused).payload;
  const creation = sentAgain(refused, { server_revision: null, serverData: null }, rest);
  const key = newKey();
  const text: OfflineOperation = {
    ...refused,
    id: 0,
    operation_type: 'update',
    request_method: 'PUT',
    payload: { id: refused.resource_id, richContent, baseRevision: 0, clientOperationId: key },
    base_revision: '0',
    base_data_json: JSON.stringify(rest),
    client_operation_id: key,
    depends_on_resource_id: null,
    status: 'pending',
    attempt_count: 0,
    next_retry_at: 0,
  };
  const later = ledger.operations.filter(
    (operation) => operation !== refused && operation.resource_id === refused.resource_id,
  );
  const isReplaced = later.some(
    ({ operation_type, payload }) => operation_type === 'update' && 'richContent' in payload,
  );
  const operations = ledger.operations.map((operation) => {
    if (operation === refused) return creation;
    if (!later.includes(operation)) return operation;
    // The server never had the text that this was written on, nor can another window have changed the note there.
    const base = { ...parseFields(operation.base_data_json), richContent: '' };
    return { ...asOwn(operation), base_data_json: JSON.stringify(base) };
  });
  return { ...ledger, operations: isReplaced ? operations : [...operations, text] };
}
