/** The list row whose actions show. A touch elsewhere closes it. */
export type SwipeRowHandle = { close: () => void };

// Shared by the whole app.
let openRow: SwipeRowHandle | null = null;
let touchedRow: SwipeRowHandle | null = null;
let openAtGestureStart: SwipeRowHandle | null = null;

/** Closes the row that was open before. */
export function setOpenSwipeRow(row: SwipeRowHandle): void {
  const before = openRow;
  openRow = row;
  if (before !== row) before?.close();
}

export function clearOpenSwipeRow(row: SwipeRowHandle): void {
  if (openRow === row) openRow = null;
}

/** Called when a touch starts in this row, just before the screen calls `closeOpenSwipeRow`. */
export function rowTouched(row: SwipeRowHandle): void {
  touchedRow = row;
}

/** For the root view of a screen with swipeable rows: a touch outside the open row closes that row. */
export function closeOpenSwipeRow(): void {
  if (openRow !== touchedRow) openRow?.close();
  touchedRow = null;
}

/** A swipe to the right, anywhere, closes the open row and doesn't open the sidebar. */
export function captureSwipeRowAtGestureStart(): void {
  openAtGestureStart = openRow;
}

/** Closes the row that was open when the gesture began, if any; true when there was one. */
export function closeSwipeRowFromGesture(): boolean {
  const row = openAtGestureStart;
  openAtGestureStart = null;
  row?.close();
  return row !== null;
}
