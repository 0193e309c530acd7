import { now } from '@/platform/clock';
import { markDataMutated } from '../freshness';

let lastMutationAt = 0;

/** When a change from `request` was last answered or queued; 0 before the first. */
export const getLastMutationAt = (): number => lastMutationAt;

export function noteMutation(path: string): void {
  lastMutationAt = now();
  markDataMutated(path);
}
