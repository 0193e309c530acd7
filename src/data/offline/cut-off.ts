import { currentAppState, watchAppState } from '@/platform/app-state';
import { createStoredMap } from '../stored-map';
import type { QueuedChange } from './queue-offline-mutation';

/** Changes that the database may not have yet, by their key. */
const changes = createStoredMap<{ userId: string; change: QueuedChange }>('vemra:cut-off:v1', () => true);

const logged = (error: unknown) => console.error('A change could not be kept:', error);

/**
 * Stores a change with `work`. A browser ends a page that is left before a transaction is through, but takes a
 * small text at once: there, the change waits for the next start.
 */
export async function keptUntilStored(
  userId: string,
  change: QueuedChange & { key: string },
  work: () => Promise<void>,
): Promise<void> {
  let isKept = false;
  const keep = () => {
    if (isKept || currentAppState() !== 'background') return;
    isKept = true;
    changes.change(change.key, { userId, change }).catch(logged);
  };
  keep();
  const stop = watchAppState(keep);
  try {
    await work();
  } finally {
    stop();
    if (isKept) await changes.change(change.key, null).catch(logged);
  }
}

/** What was cut off in earlier runs, in its order. */
export async function changesCutOff(userId: string): Promise<QueuedChange[]> {
  const all = Object.values(await changes.read());
  return all.filter((each) => each.userId === userId).map(({ change }) => change);
}

export const forgetCutOff = (key: string): Promise<void> => changes.change(key, null).catch(logged);
