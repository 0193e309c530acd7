import type { DrawnView } from './screen.ts';

/** The views from the outermost one to the one with this tag; none if it isn't drawn. */
export function pathTo(tag: number, among: readonly DrawnView[]): DrawnView[] {
  for (const view of among) {
    const below = view.tag === tag ? [] : pathTo(tag, view.children);
    if (view.tag === tag || below.length > 0) return [view, ...below];
  }
  return [];
}
