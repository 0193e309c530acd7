import { barLayout } from '@/shell/bottom-navigation/layout';

const EDGE = 12;
const GAP = 8;
export const MENU_WIDTH = { workspace: 150, content: 180 } as const;

/** Passes a count of 0, so that buttons keep their full size: they fit, however many the user chooses. */
export const hubBarLayout = (windowWidth: number) => {
  const layout = barLayout(0, windowWidth);
  return { ...layout, badgeSize: 9.5, createHeight: 42, lift: 10, menuBottom: layout.isWide ? 92 : 76 };
};

type Size = { width: number; height: number };

/** The menu opens at its button, clear of the window's edges and of the bar, which reaches up to `barTop`. */
export const workspaceMenuPlace = (button: { x: number; y: number }, window: Size, barTop: number) => ({
  left: Math.max(EDGE, Math.min(window.width - MENU_WIDTH.workspace - EDGE, button.x)),
  bottom: Math.max(barTop, window.height - button.y + GAP),
});

/** The menu opens above its button: the first one, or the middle one on a workspace's own page. */
export const contentMenuLeft = (windowWidth: number, isCentred: boolean): number =>
  isCentred ? Math.max(EDGE, (windowWidth - MENU_WIDTH.content) / 2) : 16;
