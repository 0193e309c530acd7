import type { RequestOptions } from '../http';
import { newKey } from '../offline';
import { type Fields, send, type Verb } from './call';

/** Idempotency keys of requests that have failed: by address, then by method, body and revision. */
const keys = new Map<string, Map<string, string[]>>();

/** After this, an equal request counts as a new one. With `isOver`, only if it says so of the request's body. */
export function forgetKeys(address: string, isOver: (body: Fields) => boolean = () => true): void {
  const failed = keys.get(address);
  for (const request of failed?.keys() ?? []) {
    if (isOver(JSON.parse(request)[1] ?? {})) failed?.delete(request);
  }
}

/**
 * Sends a request that must take effect only once, even if its answer gets lost: an unchanged retry has the same
 * idempotency key, until it succeeds. Equal requests side by side aren't retries, since two tasks may have the
 * same title. `revision` identifies the state of the work that the user saw, so that the same text about newer
 * work counts as a new request.
 */
export async function sendOnce<T>(
  method: Verb,
  address: string,
  body?: object,
  { revision = 0, ...options }: RequestOptions & { revision?: number } = {},
): Promise<T> {
  const request = JSON.stringify([method, body, revision]);
  const idempotencyKey = keys.get(address)?.get(request)?.shift() ?? newKey();
  try {
    return await send<T>(method, address, body, { ...options, idempotencyKey });
  } catch (error) {
    const failed = keys.get(address) ?? new Map<string, string[]>();
    keys.set(address, failed.set(request, [...(failed.get(request) ?? []), idempotencyKey]));
    throw error;
  }
}
