import type { RequestOptions } from '../http';
import { newOperationId } from '../offline';
import { send, type Verb } from './call';

/** The keys of requests that have not succeeded yet, by their address and by all that tells them apart. */
const keys = new Map<string, Map<string, string>>();

/** Where something is deleted, the same words make a new one. */
export const forgetKeys = (address: string): boolean => keys.delete(address);

/**
 * Sends what must count once, though its answer may get lost: made again unchanged, it keeps its key until
 * it succeeds. `revision` is the record's as the person saw it, so that the same words about newer work are
 * another request.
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
