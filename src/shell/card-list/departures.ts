import { createState } from '@/data/state';

const NONE: ReadonlySet<string> = new Set();
const without = (keys: ReadonlySet<string>, others: Iterable<string>) => {
  const rest = new Set(keys);
  for (const key of others) rest.delete(key);
  return rest;
};

/** The cards that were removed from a list while the stored copy still contains them. */
export function createDepartures() {
  const state = createState({ keys: NONE });
  /** Removed on the server too, but the list hasn't been read since. */
  const confirmed = new Set<string>();
  const drop = (keys: readonly string[]) => state.set((value) => ({ keys: without(value.keys, keys) }));
  const hide = (keys: readonly string[]) =>
    state.set((value) => ({ keys: new Set([...value.keys, ...keys]) }));

  /** The server has removed these cards. */
  function confirm(keys: readonly string[]): void {
    hide(keys);
    for (const key of keys) confirmed.add(key);
  }

  return {
    get: () => state.get().keys,
    subscribe: state.subscribe,
    confirm,
    /** Hides the cards at once. If the change fails, those that the server hasn't confirmed come back. */
    async during(keys: readonly string[], change: () => Promise<unknown>): Promise<void> {
      hide(keys);
      try {
        await change();
        confirm(keys);
      } catch (error) {
        drop(keys.filter((key) => !confirmed.has(key)));
        throw error;
      }
    },
    /**
     * Call this when a read starts, and the returned function once its answer has been applied: the answer no
     * longer contains the cards that were confirmed before.
     */
    beginReading(): () => void {
      const known = [...confirmed];
      return () => {
        for (const key of known) confirmed.delete(key);
        drop(known);
      };
    },
  };
}

export type Departures = ReturnType<typeof createDepartures>;
