/** How far a swipe must have travelled at its release, to open the drawer and to close it. */
export const OPEN_SWIPE_DISTANCE = 60;

const MIN_ROW = 30;
const MAX_ROW = 40;
const WIDE = 768;
/** The estimated height of header and footer, used until the list is measured. */
const AROUND_LIST = 110;
const LIST_PADDING = 24;
const START_BUTTONS = 2;
const MENU_ROWS = 6;

/** Grows with the system's letters, but never covers the whole page. */
export function panelWidth(windowWidth: number, fontScale: number): number {
  const isWide = windowWidth >= WIDE;
  return Math.min((isWide ? 0.42 : 0.78) * windowWidth, (isWide ? 320 : 220) * Math.max(1, fontScale));
}

export type SidebarMetrics = {
  rowHeight: number;
  rowGap: number;
  fontSize: number;
  lineHeight: number;
  iconSize: number;
  iconBox: number;
};

type Measures = {
  /** 0 until the list is laid out. */
  listHeight: number;
  window: { width: number; height: number };
  insets: { top: number; bottom: number };
  workspaceCount: number;
};

/** Fits the rows into the available height. On a phone they spread over all of it. */
export function rowMetrics({ listHeight, window, insets, workspaceCount }: Measures): SidebarMetrics {
  const height = listHeight || window.height - insets.top - insets.bottom - AROUND_LIST;
  const rows = START_BUTTONS + workspaceCount + MENU_ROWS;
  const room = height - LIST_PADDING;
  const rowHeight = Math.min(MAX_ROW, Math.max(MIN_ROW, Math.floor(room / rows) - 1));
  const growth = (rowHeight - MIN_ROW) / (MAX_ROW - MIN_ROW);
  const fontSize = Math.round((11.5 + growth) * 2) / 2;
  const spread = Math.max(0, (room - rows * (rowHeight + 1)) / (rows + 2));
  return {
    rowHeight,
    rowGap: window.width >= WIDE ? Math.min(spread, 2) : spread,
    fontSize,
    lineHeight: Math.round(fontSize * 1.3),
    iconSize: Math.round(17 + 3 * growth),
    iconBox: Math.round(26 + 4 * growth),
  };
}
