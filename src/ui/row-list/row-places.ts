export type RowPlace = { index: number; offset: number; length: number };

const GUESSED_HEIGHT = 48;

/**
 * Where the rows of a list stand: by their height once they were drawn, by a guess until then. With it the
 * list can go to a far row at once, without drawing its way there.
 */
export function createRowPlaces<T>(keyOf: (item: T) => string) {
  const heights = new Map<string, number>();
  let known: { rows: ArrayLike<T>; offsets: number[] } | null = null;

  const heightOf = (row: T) => heights.get(keyOf(row)) ?? GUESSED_HEIGHT;

  function offsetsOf(rows: ArrayLike<T>): number[] {
    if (known?.rows === rows) return known.offsets;
    const offsets = [0];
    for (let at = 0; at < rows.length; at += 1) offsets.push(offsets[at]! + heightOf(rows[at]!));
    known = { rows, offsets };
    return offsets;
  }

  return {
    heightOf,

    storeHeight(key: string, height: number): void {
      // A browser measures nothing while another screen covers the list.
      if (height === 0 || heights.get(key) === height) return;
      heights.set(key, height);
      known = null;
    },

    placeOf: (rows: ArrayLike<T>, index: number): RowPlace => ({
      index,
      offset: offsetsOf(rows)[index]!,
      length: heightOf(rows[index]!),
    }),
  };
}

export type RowPlaces<T> = ReturnType<typeof createRowPlaces<T>>;
