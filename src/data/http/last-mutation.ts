import { now } from '@/platform/clock';
import { markDataMutated } from '../freshness';

let lastMutationAt = 0;

/** When a new change was last answered or queued; 0 before the first. Sends from the queue don't count. */
export const getLastMutationAt = (): number => lastMutationAt;

export function noteMutation(path: string): void {
  lastMutationAt = now();
  markDataMutated(path);
}
