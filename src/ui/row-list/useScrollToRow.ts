import { type RefObject, useEffect, useRef } from 'react';
import { Dimensions, type FlatListInstance } from 'react-native';
import { now } from '@/platform/clock';
import type { RowPlaces } from './row-places';

type List<T> = {
  data: readonly T[];
  keyOf: (item: T) => string;
  places: RowPlaces<T>;
  list: RefObject<FlatListInstance | null>;
  scrollOffset: () => number;
};

/** A wanted row is followed until the list has been still for so long: rows that come late move it. */
const FOLLOW_MS = 1000;
/** No rows are drawn farther away than so many screens: gliding there would show an empty list. */
const NEAR_SCREENS = 2;

/** Brings a row into view, be it far away or still to come. */
export function useScrollToRow<T>({ data, keyOf, places, list, scrollOffset }: List<T>) {
  const wanted = useRef<{ key: string; viewPosition: number; until: number } | null>(null);

  const follow = () => {
    const target = wanted.current;
    if (!target || now() > target.until) return;
    const index = data.findIndex((item) => keyOf(item) === target.key);
    if (index < 0) return;
    target.until = now() + FOLLOW_MS;
    const way = Math.abs(places.placeOf(data, index).offset - scrollOffset());
    const animated = way < NEAR_SCREENS * Dimensions.get('window').height;
    list.current?.scrollToIndex({ index, viewPosition: target.viewPosition, animated });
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
