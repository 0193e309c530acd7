import { createListeners } from '@/data/listeners';
import type { SwipeAction } from '../swipe-row';
import { type HeightAt, landingIndex, shiftAt } from './landing';

type Drag = { kind: 'drag'; key: string; from: number; spacer: number; height: number };
/** A row whose actions show, or are about to. */
type Swipe = { kind: 'swipe'; key: string; actions: readonly SwipeAction[] };

/**
 * How a cell takes part in the current drag or swipe: it is dragged, moves aside by a number of points, or
 * shows its actions.
 */
type CellPart = 'lifted' | number | Swipe | null;

/** The current drag or swipe of a list. Cells subscribe to their own part, so that few render again. */
export function createRowMoves() {
  let move: Drag | Swipe | null = null;
  let indexes = new Map<string, number>();
  const moved = new Set<string>();
  const listeners = createListeners();

  function show(next: Drag | Swipe | null) {
    if (move === next) return;
    if (next) moved.add(next.key);
    move = next;
    listeners.emit();
  }

  return {
    subscribe: listeners.add,
    getDrag: () => (move?.kind === 'drag' ? move : null),
    getSwipe: () => (move?.kind === 'swipe' ? move : null),

    lift(keys: readonly string[], from: number, height: number) {
      indexes = new Map(keys.map((key, index) => [key, index]));
      show({ kind: 'drag', key: keys[from]!, from, spacer: from, height });
    },

    /** Moves the dragged row by `offset`. Returns where it would land now, or null if that is unchanged. */
    carry(offset: number, heightAt: HeightAt): number | null {
      if (move?.kind !== 'drag') return null;
      const spacer = landingIndex(move.from, offset, indexes.size, heightAt);
      if (spacer === move.spacer) return null;
      show({ ...move, spacer });
      return spacer;
    },

    reveal: (key: string, actions: readonly SwipeAction[]) => show({ kind: 'swipe', key, actions }),
    end: () => show(null),

    partOf(key: string): CellPart {
      if (!move) return null;
      if (move.kind === 'swipe') return move.key === key ? move : null;
      if (move.key === key) return 'lifted';
      return shiftAt(indexes.get(key) ?? -1, move.from, move.spacer, move.height);
    },
    isLifted: (key: string): boolean => move?.kind === 'drag' && move.key === key,
    /** True once a row has been dragged or swiped. */
    hasMoved: (key: string): boolean => moved.has(key),
  };
}

export type RowMoves = ReturnType<typeof createRowMoves>;
