import { type RefObject, useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { State } from '@/data/state';
import { now } from '@/platform/clock';
import type { RowPlaces } from './row-places';
import { REACH_SCREENS, type Viewport } from './row-window';

type List<T> = {
  data: readonly T[];
  places: RowPlaces<T>;
  list: RefObject<ScrollViewInstance | null>;
  viewport: State<Viewport>;
};

/** Where the row stands in the view, from 0 (top) to 1 (bottom). "anywhere": no scroll if it is in view. */
export type ViewPosition = number | 'anywhere';

/** How long after a scroll to a row the list scrolls there again: rows that load late push that row away. */
const FOLLOW_MS = 1000;

/** Scrolls a row into view, even if it is far away or isn't in the list yet. */
export function useScrollToRow<T>({ data, places, viewport, list }: List<T>) {
  const wanted = useRef<{ key: string; viewPosition: ViewPosition; until: number } | null>(null);

  const follow = () => {
    const target = wanted.current;
    if (!target || now() > target.until) return;
    const index = places.layoutOf(data).keys.indexOf(target.key);
    if (index < 0) return;
    target.until = now() + FOLLOW_MS;
    const { top, height } = viewport.get();
    const room = height - places.heightOf(data[index]!);
    const offset = places.offsetOf(data, index);
    const isInView = offset >= top && offset <= top + room;
    if (target.viewPosition === 'anywhere' && isInView) return;
    const above = room * (target.viewPosition === 'anywhere' ? 0.5 : target.viewPosition);
    const y = Math.max(0, offset - above);
    // An animated scroll beyond the drawn rows would show an empty list.
    list.current?.scrollTo({ y, animated: Math.abs(y - top) < REACH_SCREENS * height });
  };
  useEffect(follow);

  return {
    scrollToKey(key: string, viewPosition: ViewPosition = 0) {
      wanted.current = { key, viewPosition, until: Number.POSITIVE_INFINITY };
      follow();
    },
    follow,
    giveUp() {
      wanted.current = null;
    },
  };
}
