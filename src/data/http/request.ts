import { now } from '@/platform/clock';
import { exchange, jsonOf } from '../exchange';
import { markDataMutated } from '../freshness';
import { ensureFreshToken } from '../session';
import { apiErrorOf } from './api-error';
import type { RequestOptions } from './options';

let lastMutationAt = 0;
export const getLastMutationAt = (): number => lastMutationAt;

export async function request(path: string, options: RequestOptions = {}): Promise<unknown> {
  const { dedupe, queueWhenOffline, suppressErrorLog, purgeCacheOnAccessError, skipAuth, ...sending } =
    options;
  const token = skipAuth ? null : await ensureFreshToken();
  const answer = await exchange(path, {
    ...sending,
    headers: {
      'Content-Type': 'application/json',
      ...(token ? { Authorization: `Bearer ${token}` } : {}),
      ...sending.headers,
    },
  });
  if ((sending.method ?? 'GET').toUpperCase() !== 'GET') {
    lastMutationAt = now();
    markDataMutated(path);
  }
  if (!answer.ok) throw apiErrorOf(answer);
  return jsonOf(answer);
}
