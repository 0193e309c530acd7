import { type HeightAt, landingIndex, shiftAt } from './landing';

/** What the cells draw of a drag: none at rest. */
type ShownDrag = { key: string; from: number; spacer: number; height: number } | null;

/** Which row is being dragged and where it would land. Rows ask for their own part, so that few are drawn anew. */
export function createRowDrag() {
  let shown: ShownDrag = null;
  const listeners = new Set<() => void>();

  function show(next: ShownDrag) {
    shown = next;
    for (const listener of [...listeners]) listener();
  }

  return {
    get: () => shown,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    begin: (key: string, from: number, height: number) => show({ key, from, spacer: from, height }),

    /** Gives the new landing place if it has changed. */
    move(offset: number, count: number, heightAt: HeightAt): number | null {
      if (!shown) return null;
      const spacer = landingIndex(shown.from, offset, count, heightAt);
      if (spacer === shown.spacer) return null;
      show({ ...shown, spacer });
      return spacer;
    },

    end: () => show(null),

    /** What a cell has in the drag: it is lifted, or gives way by so much. */
    partOf: (key: string, index: number): 'lifted' | number | null => {
      if (!shown) return null;
      return shown.key === key ? 'lifted' : shiftAt(index, shown.from, shown.spacer, shown.height);
    },
    isActive: (key: string): boolean => shown?.key === key,
  };
}

export type RowDrag = ReturnType<typeof createRowDrag>;
