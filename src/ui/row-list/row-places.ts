import type { RowLayout } from './row-window';

const GUESSED_HEIGHT = 48;

/**
 * The positions of a list's rows, by their measured heights or, until they are drawn, by a guess. So the list
 * can scroll to a far row at once, without drawing those in between.
 */
export function createRowPlaces<T>(keyOf: (item: T) => string) {
  const heights = new Map<string, number>();
  let known: (RowLayout & { rows: readonly T[] }) | null = null;

  const heightOf = (key: string) => heights.get(key) ?? GUESSED_HEIGHT;

  function layoutOf(rows: readonly T[]): RowLayout {
    if (known?.rows === rows) return known;
    const keys = rows.map(keyOf);
    const offsets = [0];
    for (const key of keys) offsets.push(offsets.at(-1)! + heightOf(key));
    known = { rows, keys, offsets };
    return known;
  }

  return {
    layoutOf,
    heightOf: (row: T) => heightOf(keyOf(row)),
    offsetOf: (rows: readonly T[], index: number): number => layoutOf(rows).offsets[index]!,

    storeHeight(key: string, height: number): void {
      // A browser measures nothing while another screen covers the list.
      if (height === 0 || heightOf(key) === height) return;
      heights.set(key, height);
      known = null;
    },
  };
}

export type RowPlaces<T> = ReturnType<typeof createRowPlaces<T>>;
