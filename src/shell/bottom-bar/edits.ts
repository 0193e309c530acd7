import type { BottomBarPageKey } from './pages';

type Pages = BottomBarPageKey[];

/** Changes places with the neighbour above (-1) or below (1); none at the ends. */
export function movePage(pages: Pages, page: BottomBarPageKey, by: -1 | 1): Pages | null {
  const from = pages.indexOf(page);
  const neighbour = pages[from + by];
  if (from < 0 || !neighbour) return null;
  return pages.map((key) => (key === page ? neighbour : key === neighbour ? page : key));
}

/** The order in which the two bars draw their pages, with what is fixed in each. */
export function previewOf(screen: 'home' | 'allNotes', pages: Pages): (BottomBarPageKey | 'add')[] {
  if (screen === 'allNotes') return ['all', ...pages, 'add'];
  const middle = Math.floor(pages.length / 2);
  return [...pages.slice(0, middle), 'add', ...pages.slice(middle)];
}
