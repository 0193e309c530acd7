export const MENU_BUTTON_SIZE = 54;
export const MENU_BUTTON_OFFSET = 16;
export const RADIAL_ITEM_SIZE = 40;
export const SUBMENU_WIDTH = 160;
export const SUBMENU_ROW_HEIGHT = 44;
export const SUBMENU_ROW_GAP = 8;
export const SUBMENU_MAX_ROWS = 7;

const RADIAL_RADIUS = 133;
const SUBMENU_EDGE_MARGIN = 12;
const SUBMENU_ANCHOR_GAP = 10;
/** From the screen's edge to the middle of the menu button. */
const CENTER = MENU_BUTTON_OFFSET + MENU_BUTTON_SIZE / 2;

/** Where an entry at rest lies, from the right and the lower edge of the screen. */
export const RADIAL_ITEM_INSET = CENTER - RADIAL_ITEM_SIZE / 2;

/** The offset of an open entry from the menu button. The entries form a quarter circle, from left to top. */
export function arcOffset(index: number, count: number): { dx: number; dy: number } {
  const part = count > 1 ? Math.max(0, index) / (count - 1) : 0;
  const angle = (Math.PI / 2) * (2 - part);
  return { dx: RADIAL_RADIUS * Math.cos(angle), dy: -RADIAL_RADIUS * Math.sin(angle) };
}

/** A column opens above its entry. Their left edges are aligned, unless the column would be cut off. */
export function columnPlace(index: number, count: number) {
  const { dx, dy } = arcOffset(index, count);
  const anchor = CENTER - dx;
  const right = Math.max(SUBMENU_EDGE_MARGIN, anchor + RADIAL_ITEM_SIZE / 2 - SUBMENU_WIDTH);
  return {
    right,
    bottom: CENTER - dy + RADIAL_ITEM_SIZE / 2 + SUBMENU_ANCHOR_GAP,
    /** The horizontal distance from a row's middle to that of the entry, from which the rows fly out. */
    originX: right + SUBMENU_WIDTH / 2 - anchor,
  };
}

/** The vertical distance from a row's middle to that of the entry. The lowest row has the order 0. */
export const rowOriginY = (order: number): number =>
  order * (SUBMENU_ROW_HEIGHT + SUBMENU_ROW_GAP) +
  SUBMENU_ROW_HEIGHT / 2 +
  SUBMENU_ANCHOR_GAP +
  RADIAL_ITEM_SIZE / 2;
