import { now } from '@/platform/clock';
import { random } from '@/platform/random-id';
import { statusOf } from '../connection/failure';
import { FIRST_WAIT_MS, JITTER, MOST_DOUBLINGS } from '../offline';

export type RetryDecision =
  { retry: true; status: 'pending'; nextRetryAt: number } | { retry: false; status: 'conflict' | 'failed' };

const FINAL = [400, 401, 403, 404, 409, 412, 413, 422];

/** Whether a failed send is tried again, and when. `attempts` counts the tries before it. */
export function retryDecision(error: unknown, attempts = 0): RetryDecision {
  const status = statusOf(error);
  if (FINAL.includes(status)) {
    return { retry: false, status: status === 409 || status === 412 ? 'conflict' : 'failed' };
  }
  const base = FIRST_WAIT_MS * 2 ** Math.min(attempts, MOST_DOUBLINGS);
  const jitter = Math.floor(base * JITTER * random());
  return { retry: true, status: 'pending', nextRetryAt: now() + base + jitter };
}
