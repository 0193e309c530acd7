import { type RefObject, useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { State } from '@/data/state';
import { now } from '@/platform/clock';
import type { RowPlaces } from './row-places';
import { REACH_SCREENS, type Sight } from './row-window';

type List<T> = {
  data: readonly T[];
  places: RowPlaces<T>;
  list: RefObject<ScrollViewInstance | null>;
  sight: State<Sight>;
};

/** A wanted row is followed until the list has been still for so long: rows that come late move it. */
const FOLLOW_MS = 1000;

/** Brings a row into view, be it far away or still to come. */
export function useScrollToRow<T>({ data, places, sight, list }: List<T>) {
  const wanted = useRef<{ key: string; viewPosition: number; until: number } | null>(null);

  const follow = () => {
    const target = wanted.current;
    if (!target || now() > target.until) return;
    const index = places.layoutOf(data).keys.indexOf(target.key);
    if (index < 0) return;
    target.until = now() + FOLLOW_MS;
    const { top, height } = sight.get();
    const above = target.viewPosition * (height - places.heightOf(data[index]!));
    const y = Math.max(0, places.offsetOf(data, index) - above);
    // Gliding farther than rows are drawn would show an empty list.
    list.current?.scrollTo({ y, animated: Math.abs(y - top) < REACH_SCREENS * height });
  };
  useEffect(follow);

  return {
    scrollToKey(key: string, viewPosition = 0) {
      wanted.current = { key, viewPosition, until: Number.POSITIVE_INFINITY };
      follow();
    },
    follow,
    giveUp() {
      wanted.current = null;
    },
  };
}
