import type { SwipeRowHandle } from '../open-swipe-row';

// Shared by the whole app.
let openRow: SwipeRowHandle | null = null;
let touchedRow: SwipeRowHandle | null = null;

/** Called when a touch starts in this row, just before the screen calls `closeOpenSwipeRow`. */
export function rowTouched(row: SwipeRowHandle): void {
  touchedRow = row;
}

export function rowOpened(row: SwipeRowHandle): void {
  const before = openRow;
  openRow = row;
  if (before !== row) before?.close();
}

export function rowClosed(row: SwipeRowHandle): void {
  if (openRow === row) openRow = null;
}

/** For the root view of a screen with swipeable rows: a touch outside the open row closes that row. */
export function closeOpenSwipeRow(): void {
  if (openRow !== touchedRow) openRow?.close();
  touchedRow = null;
}
