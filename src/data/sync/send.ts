import { exchange, isPage, isUnavailable, jsonOf, noConnection } from '../connection/exchange';
import { ledgerOf, NEEDS_APPROVAL, type OfflineOperation, withoutItemKeys, withServerIds } from '../offline';

type FailureBody = {
  message?: string;
  error?: string | { code?: string; message?: string };
  code?: string;
  serverData?: unknown;
  serverRevision?: unknown;
};

/** The server refused a queued change. `data` is its whole answer. */
export class SendFailure extends Error {
  override name = 'SendFailure';
  readonly status: number;
  readonly code: string | undefined;
  readonly data: FailureBody;

  constructor(status: number, data: FailureBody) {
    const { message, error, code } = data;
    const text = typeof error === 'object' ? error?.message : error;
    super(message || text || `HTTP ${status}`);
    this.status = status;
    this.code = code || (typeof error === 'object' ? error?.code : undefined);
    this.data = data;
  }
}

/** Sends a queued change under its key. */
export async function send(operation: OfflineOperation, token: string): Promise<unknown> {
  const { [NEEDS_APPROVAL]: _, ...payload } = operation.payload;
  // The change also holds the keys of those that have joined it, the newest last.
  payload.clientOperationId = String(payload.clientOperationId ?? '')
    .split(' ')
    .at(-1);
  const answer = await exchange(operation.request_path, {
    method: operation.request_method,
    headers: {
      'Content-Type': 'application/json',
      Authorization: `Bearer ${token}`,
      'Idempotency-Key': operation.client_operation_id,
    },
    body: JSON.stringify(withoutItemKeys(withServerIds(ledgerOf(operation.user_id), payload))),
  });
  if (isPage(answer) || isUnavailable(answer)) throw noConnection();
  const value = jsonOf(answer);
  if (!answer.ok) throw new SendFailure(answer.status, (value ?? {}) as FailureBody);
  return value;
}
