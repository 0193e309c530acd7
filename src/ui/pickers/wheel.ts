export const ROW_HEIGHT = 56;

/** The list's scroll offset when `value` is in the middle row. */
export const offsetOf = (value: number): number => value * ROW_HEIGHT;

export const valueAt = (offset: number, size: number): number =>
  Math.min(size - 1, Math.max(0, Math.round(offset / ROW_HEIGHT)));

/** One step up or down, wrapping around at both ends. */
export const stepped = (value: number, by: 1 | -1, size: number): number => (value + by + size) % size;

/**
 * Tracks the value of a wheel by its scroll list. After a jump the list still reports old offsets: they are
 * ignored until it has arrived.
 */
export function createWheel(size: number, initial: number) {
  let value = initial;
  let reported = 0;
  let target: number | null = null;

  return {
    /** Called with each scroll offset. Returns the new value, or null if it hasn't changed. */
    follow(offset: number): number | null {
      reported = valueAt(offset, size);
      if (target !== null && reported !== target) return null;
      target = null;
      if (reported === value) return null;
      value = reported;
      return value;
    },
    /** Called when the list is told to jump to `next`. */
    jump(next: number) {
      value = next;
      target = next === reported ? null : next;
    },
    /** A finger on the list ends any jump. */
    grab() {
      target = null;
    },
    shows: (candidate: number) => candidate === value,
  };
}
