import { createContext, useContext } from 'react';
import { createState } from '@/data/state';
import { useStore } from '../hooks/useStore';

const state = createState({ covers: 0 });

const change = (by: number) => state.set(({ covers }) => ({ covers: covers + by }));

/** Holds back every window that would open from now on. Returns a function that lets them open. */
export function holdBackWindows(): () => void {
  change(1);
  return () => change(-1);
}

/** Set inside the cover, whose own windows do open. */
export const InsideCover = createContext(false);

export function useIsHeldBack(): boolean {
  const isInside = useContext(InsideCover);
  const isCovered = useStore(state, ({ covers }) => covers > 0);
  return isCovered && !isInside;
}
