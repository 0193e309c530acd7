import { createContext, useContext } from 'react';
import type { ProjectReview } from '@/data/api';
import type { Id } from '@/data/records';
import type { State } from '@/data/state';
import { after } from '@/platform/clock';
import { useStore } from '@/ui/hooks/useStore';
import type { ConsoleState, Layer } from './store/console-state';
import type { ReviewStore } from './store/review-store';

/** What every part of one open `ProjectAdminScreen` works on. */
export type ConsoleValue = {
  projectId: Id;
  /** The project's name from the route, shown until the server has answered. */
  name: string;
  review: ReviewStore;
  screen: State<ConsoleState>;
};

export const ConsoleContext = createContext<ConsoleValue | null>(null);

export function useConsole(): ConsoleValue {
  const value = useContext(ConsoleContext);
  if (!value) throw new Error('useConsole must be used inside the console');
  return value;
}

/** Reads the project's review data. Renders again only when `select` returns another value. */
export function useReview<T>(select: (review: ProjectReview | null) => T): T {
  const { copy } = useConsole().review;
  return useStore(copy, select);
}

/** Reads the screen's state in the same way. */
export const useScreen = <T>(select: (state: ConsoleState) => T): T => useStore(useConsole().screen, select);

/** One sheet closes before the next one opens. */
const SHEET_DELAY_MS = 300;

export function closeFirst(screen: State<ConsoleState>, open: () => void): void {
  screen.set({ layer: null });
  after(SHEET_DELAY_MS, open);
}

export const openNext = (screen: State<ConsoleState>, layer: Layer): void =>
  closeFirst(screen, () => screen.set({ layer }));
