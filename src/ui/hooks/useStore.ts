import { useSyncExternalStore } from 'react';

type Store<T> = { get: () => T; subscribe: (listener: () => void) => () => void };

/**
 * Reads a store, or the part of it that `select` returns: the component renders again only when that part is
 * another value. So `select` must not create new objects.
 */
export function useStore<T>(store: Store<T>): T;
export function useStore<T, Part>(store: Store<T>, select: (value: T) => Part): Part;
export function useStore<T, Part>({ get, subscribe }: Store<T>, select?: (value: T) => Part): T | Part {
  const read = () => (select ? select(get()) : get());
  return useSyncExternalStore(subscribe, read, read);
}
