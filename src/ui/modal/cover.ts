import { createContext, useContext, useSyncExternalStore } from 'react';

let covers = 0;
const listeners = new Set<() => void>();

function change(by: number): void {
  covers += by;
  for (const listener of listeners) listener();
}

/** Holds back every window that would open from now on; the answer ends it. */
export function holdBackWindows(): () => void {
  change(1);
  return () => change(-1);
}

/** Set inside the cover, whose own windows do open. */
export const InsideCover = createContext(false);

export function useIsHeldBack(): boolean {
  const isInside = useContext(InsideCover);
  const isCovered = useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    () => covers > 0,
    () => false,
  );
  return isCovered && !isInside;
}
