import { createContext, useContext } from 'react';
import { createState } from '@/data/state';
import { useStore } from '../hooks/useStore';

const state = createState({ covers: 0, openings: 0 });

const change = (by: number) => state.set(({ covers }) => ({ covers: covers + by }));

/** Keeps new windows from opening until the returned function is called. */
export function holdBackWindows(): () => void {
  change(1);
  return () => change(-1);
}

/** Call this whenever a window has opened that isn't inside a `CoverWindow`. */
export const countOpening = () => state.set(({ openings }) => ({ openings: openings + 1 }));

/** Changes with each such opening. */
export const useOpenings = (): number => useStore(state, ({ openings }) => openings);

/** True inside a `CoverWindow`: windows that open there aren't held back. */
export const InsideCover = createContext(false);

/**
 * True for the windows of a page that a `CoverWindow` hides. They stay open, but nothing is drawn in them: while a
 * phone moves from page to page, they lie above the `CoverWindow` for a moment.
 */
export const BehindCover = createContext(false);

export function useIsHeldBack(): boolean {
  const isInside = useContext(InsideCover);
  const isCovered = useStore(state, ({ covers }) => covers > 0);
  return isCovered && !isInside;
}
