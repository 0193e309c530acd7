import type { DrawnView } from '../screen.ts';
import { heardAt, textOf } from '../screen-reader.ts';
import { allOf, type Layout, type Place, placesIn, shownPart, touched } from './places.ts';
import { countLines, lettersOf, longestWord, wholeWidth } from './text.ts';

/** With less room, hardly a word is left of a text that ends in dots. */
const LEAST = 40;
const ROUNDING = 1.5;
/** In points. Android shrinks a text until it fits, whatever the app sets as a limit. */
const SMALLEST = 8;

const isText = ({ view, props }: Place) =>
  view.kind === 'RCTText' && props.fontFamily !== 'ionicons' && textOf(view).trim() !== '';
/** What shows nothing is no button, but the place beside a window. */
const isButton = ({ view, inside }: Place) =>
  view.kind === 'AndroidTextInput' || (!!view.handle.memoizedProps?.onClick && inside.length > 0);

/** What a text lacks to be read. */
function* shortagesOf({ view, props, box }: Place, scale: number) {
  const written = lettersOf(view, scale);
  const padding = (side: string, axis: string) =>
    Number(props[`padding${side}`] ?? props[`padding${axis}`] ?? props.padding ?? 0);
  const room = box.width - padding('Left', 'Horizontal') - padding('Right', 'Horizontal');
  const isOneLine = props.numberOfLines === 1;
  const needed = isOneLine ? Math.min(LEAST, wholeWidth(written)) : longestWord(written);
  const isAddress = /:\/\//.test(textOf(view));
  const most = Number(props.numberOfLines) || 1e9;
  if (props.adjustsFontSizeToFit) {
    const growth = (Number(props.fontSize ?? 14) * scale) / SMALLEST;
    if (countLines(written, room * growth + ROUNDING) > most) yield 'shrinks until it is hard to read';
    return;
  }
  if (!isAddress && room < needed - ROUNDING)
    yield `is ${Math.round(room)} wide, and needs ${Math.round(needed)}`;
  const lines = Math.min(most, countLines(written, room + 0.5));
  const height = lines * written.lineHeight + padding('Top', 'Vertical') + padding('Bottom', 'Vertical');
  if (box.height < height - ROUNDING)
    yield `is ${Math.round(box.height)} high, and needs ${Math.round(height)}`;
}

/** Whether nothing lies above the middle of a text or button, and enough of it can be seen. */
function isReached(place: Place, top: Place, { screen }: Layout): boolean {
  const { box } = place;
  const part = shownPart(place, screen);
  if (part.width < box.width - ROUNDING || part.height < Math.min(box.height, 12)) return false;
  // A finger meets what lies beneath such a text.
  if ([...place.around, place].some(({ props }) => props.pointerEvents === 'none')) return true;
  const met = touched(top, part.x + part.width / 2, part.y + part.height / 2);
  const isOwn = !!met && [...met.around, met].some(({ view }) => view === place.view);
  return isOwn || (!isButton(place) && place.around.some(({ view }) => view === met?.view));
}

/** Texts that can't be read and buttons that can't be touched, wherever one scrolls on this page or window. */
export function findMisplaced(view: DrawnView, layout: Layout): string[] {
  const faults = new Set<string>();
  const missed = new Map<DrawnView, Place>();
  const { screen } = layout;
  const fault = ({ view: shown }: Place, what: string) => faults.add(`"${heardAt(shown)}" ${what}`);
  const lengths = allOf(placesIn(view, layout, 0)[0]!).map(({ box }) => Math.max(box.height, box.width));
  const reached = new Set<DrawnView>();
  for (let scrolled = 0; scrolled <= Math.max(...lengths); scrolled += screen.width / 2) {
    const [top] = placesIn(view, layout, scrolled);
    const parts = allOf(top!).filter((place) => isText(place) || isButton(place));
    for (const place of parts) {
      if (reached.has(place.view)) continue;
      if (isReached(place, top!, layout)) reached.add(place.view);
      else missed.set(place.view, place);
    }
    if (scrolled > 0) continue;
    for (const text of parts.filter(isText))
      for (const what of shortagesOf(text, layout.letters)) fault(text, what);
  }
  for (const place of missed.values()) if (!reached.has(place.view)) fault(place, "can't be reached");
  return [...faults];
}
