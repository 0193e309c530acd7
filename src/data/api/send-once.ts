import type { RequestOptions } from '../http';
import { newOperationId } from '../offline';
import { send, type Verb } from './call';

/** Idempotency keys of requests that haven't succeeded yet: by address, then by method, body and revision. */
const keys = new Map<string, Map<string, string>>();

/** To call when a record is deleted: making the same one again is then a new request, not a retry. */
export const forgetKeys = (address: string): boolean => keys.delete(address);

/**
 * Sends a request that must take effect only once, even if its answer gets lost: an unchanged retry keeps the
 * same idempotency key until it succeeds. `revision` identifies the state of the work that the user saw, so
 * that the same text about newer work counts as a new request.
 */
export async function sendOnce<T>(
  method: Verb,
  address: string,
  body?: object,
  { revision = 0, ...options }: RequestOptions & { revision?: number } = {},
): Promise<T> {
  const request = JSON.stringify([method, body, revision]);
  const waiting = keys.get(address) ?? new Map<string, string>();
  const idempotencyKey = waiting.get(request) ?? newOperationId();
  keys.set(address, waiting.set(request, idempotencyKey));
  const answer = await send<T>(method, address, body, { ...options, idempotencyKey });
  waiting.delete(request);
  return answer;
}
