import type { RequestOptions } from '../http';
import { newOperationId } from '../offline';
import { ONLINE_ONLY, send } from './call';

/** The keys of requests that have not succeeded yet, by all that tells them apart. */
const keys = new Map<string, string>();

/**
 * Sends what must count once, though its answer may get lost: made again unchanged, it keeps its key until
 * it succeeds. `revision` is the record's as the person saw it, so that the same words about newer work are
 * another request.
 */
export async function sendOnce<T>(
  address: string,
  body: object,
  revision = 0,
  options: RequestOptions = ONLINE_ONLY,
): Promise<T> {
  const request = JSON.stringify([address, body, revision]);
  const idempotencyKey = keys.get(request) ?? newOperationId();
  keys.set(request, idempotencyKey);
  const answer = await send<T>('POST', address, body, { ...options, idempotencyKey });
  keys.delete(request);
  return answer;
}
