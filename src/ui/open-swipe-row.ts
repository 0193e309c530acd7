/** The list row whose actions show. A swipe to the right, anywhere, closes it and doesn't open the sidebar. */
export type SwipeRowHandle = { close: () => void };

let openRow: SwipeRowHandle | null = null;
let openAtGestureStart: SwipeRowHandle | null = null;

export function setOpenSwipeRow(row: SwipeRowHandle): void {
  openRow = row;
}

export function clearOpenSwipeRow(row: SwipeRowHandle): void {
  if (openRow === row) openRow = null;
}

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
