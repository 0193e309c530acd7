import type { RequestOptions } from '../http';
import { newOperationId } from '../offline';
import { send, type Verb } from './call';

/** The keys of requests that have not succeeded yet, by all that tells them apart. */
const keys = new Map<string, string>();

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
  const request = JSON.stringify([method, address, body, revision]);
  const idempotencyKey = keys.get(request) ?? newOperationId();
  keys.set(request, idempotencyKey);
  const answer = await send<T>(method, address, body, { ...options, idempotencyKey });
  keys.delete(request);
  return answer;
}
