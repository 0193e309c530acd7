const COMPACT_FROM = 6;
const SCROLLS_FROM = 8;
const WIDE = 600;
const EDGE = 12;

export const MENU_WIDTH = { workspace: 180, content: 150 } as const;

export const barLayout = (buttonCount: number, windowWidth: number) => {
  const isWide = windowWidth >= WIDE;
  return {
    compact: buttonCount >= COMPACT_FROM,
    scrolls: buttonCount >= SCROLLS_FROM,
    isWide,
    glyphSize: isWide ? 24 : 22,
    badgeSize: 9,
    createHeight: 44,
    barHeight: isWide ? 70 : 66,
    /** The room between the buttons and the safe area. */
    lift: 0,
    /** How far menus are above the safe area: just over the bar. */
    menuBottom: isWide ? 78 : 70,
  };
};

export type BarLayout = ReturnType<typeof barLayout>;

/** Centres a menu on the touch, but within the window; without a touch position, in the middle. */
export const menuLeft = (touchX: number | undefined, menuWidth: number, windowWidth: number): number =>
  Math.max(EDGE, Math.min(windowWidth - menuWidth - EDGE, (touchX || windowWidth / 2) - menuWidth / 2));
