import { createListeners } from './listeners';

/** A value that several components read and change. */
export type State<T extends object> = {
  get: () => T;
  set: (change: Partial<T> | ((value: T) => Partial<T>)) => void;
  subscribe: (listener: () => void) => () => void;
};

export function createState<T extends object>(initial: T): State<T> {
  let value = initial;
  const listeners = createListeners();
  return {
    get: () => value,
    set(change) {
      const fields = typeof change === 'function' ? change(value) : change;
      const isNews = Object.entries(fields).some(([name, field]) => value[name as keyof T] !== field);
      if (!isNews) return;
      value = { ...value, ...fields };
      listeners.emit();
    },
    subscribe: listeners.add,
  };
}

export const withEntry = <T>(set: ReadonlySet<T>, ...entries: T[]): ReadonlySet<T> =>
  entries.every((entry) => set.has(entry)) ? set : new Set([...set, ...entries]);

export const withoutEntry = <T>(set: ReadonlySet<T>, entry: T): ReadonlySet<T> =>
  set.has(entry) ? new Set([...set].filter((other) => other !== entry)) : set;

export const toggled = <T>(set: ReadonlySet<T>, entry: T): ReadonlySet<T> =>
  set.has(entry) ? withoutEntry(set, entry) : withEntry(set, entry);
