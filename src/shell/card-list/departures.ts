import { createState } from '@/data/state';

const NONE: ReadonlySet<string> = new Set();
const without = (keys: ReadonlySet<string>, others: Iterable<string>) => {
  const rest = new Set(keys);
  for (const key of others) rest.delete(key);
  return rest;
};

/** The cards that have left a list which the phone's copy still shows them in. */
export function createDepartures() {
  const state = createState({ keys: NONE });
  /** Gone on the server too, but nothing was read since. */
  const confirmed = new Set<string>();
  const drop = (keys: readonly string[]) => state.set((value) => ({ keys: without(value.keys, keys) }));
  const hide = (keys: readonly string[]) =>
    state.set((value) => ({ keys: new Set([...value.keys, ...keys]) }));

  /** The server has just taken them out. */
  function confirm(keys: readonly string[]): void {
    hide(keys);
    for (const key of keys) confirmed.add(key);
  }

  return {
    get: () => state.get().keys,
    subscribe: state.subscribe,
    confirm,
    /** Takes the cards out at once. Only they come back when the change fails, and not those confirmed by then. */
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
    /** Call it as a reading begins. Returns a function to call when it has come: then the copy is right. */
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
