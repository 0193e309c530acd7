import { type Ledger, newKey, type OfflineOperation } from '../offline';

/**
 * The queue after the server has refused a new note as too long: the note is made without its text, which follows as a
 * change. Otherwise nobody could open the note to shorten it.
 */
export function withTextApart(ledger: Ledger, refused: OfflineOperation): Ledger {
  const { richContent, ...rest } = refused.payload;
  const { window } = rest;
  const creation: OfflineOperation = { ...refused, payload: rest, status: 'pending', next_retry_at: 0 };
  const key = newKey();
  const text: OfflineOperation = {
    ...refused,
    id: 0,
    operation_type: 'update',
    request_method: 'PUT',
    payload: { id: refused.resource_id, richContent, baseRevision: 0, window, clientOperationId: key },
    base_revision: '0',
    base_data_json: JSON.stringify(rest),
    client_operation_id: key,
    depends_on_resource_id: null,
    status: 'pending',
    attempt_count: 0,
    next_retry_at: 0,
  };
  const isReplaced = ledger.operations.some(
    ({ resource_id, operation_type, payload }) =>
      resource_id === refused.resource_id &&
      operation_type === 'update' &&
      'richContent' in payload &&
      payload.window === window,
  );
  const operations = ledger.operations.map((operation) => (operation === refused ? creation : operation));
  return { ...ledger, operations: isReplaced ? operations : [...operations, text] };
}
