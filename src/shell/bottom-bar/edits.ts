import type { BottomBarPageKey } from './pages';

type Pages = BottomBarPageKey[];

/** Swaps a page with the one above (-1) or below (1). Null if there is none. */
export function movePage(pages: Pages, page: BottomBarPageKey, by: -1 | 1): Pages | null {
  const from = pages.indexOf(page);
  const neighbour = pages[from + by];
  if (from < 0 || !neighbour) return null;
  return pages.map((key) => (key === page ? neighbour : key === neighbour ? page : key));
}

/** The buttons of a bar in the order in which it draws them: the user's pages and the fixed ones. */
export function previewOf(screen: 'home' | 'allNotes', pages: Pages): (BottomBarPageKey | 'add')[] {
  if (screen === 'allNotes') return ['all', ...pages, 'add'];
  const middle = Math.floor(pages.length / 2);
  return [...pages.slice(0, middle), 'add', ...pages.slice(middle)];
}
