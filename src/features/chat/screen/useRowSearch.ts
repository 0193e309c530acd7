import { useEffect, useRef, useState } from 'react';
import type { FlatList } from 'react-native';
import type { Id } from '@/data/records';
import { after } from '@/platform/clock';
import type { Row } from '../rules/rows';

// The list is inverted, so positions count from the bottom: this is 0.4 of the height from the top.
const PLACE = { viewPosition: 0.6, animated: true };
const MOST_TRIES_IN_VAIN = 20;

/** Moves the list to one message, also to one that hasn't been drawn yet. */
export function useRowSearch(rows: readonly Row[]) {
  const list = useRef<FlatList<Row>>(null);
  const wanted = useRef({ id: '', reached: 0, triesInVain: 0 });
  const [isSeeking, setIsSeeking] = useState(false);
  const cancel = useRef(() => {});
  useEffect(() => () => cancel.current(), []);

  const scroll = () => {
    const index = rows.findIndex(({ id }) => id === wanted.current.id);
    setIsSeeking(false);
    if (index >= 0) list.current?.scrollToIndex({ index, ...PLACE });
  };

  return {
    list,
    /** True while `showRow` looks for a row that isn't drawn yet. The list then draws more rows at once. */
    isSeeking,
    scrollToEnd: () => list.current?.scrollToOffset({ offset: 0, animated: true }),
    showRow(id: Id) {
      wanted.current = { id, reached: 0, triesInVain: 0 };
      scroll();
    },
    /** For the list's `onScrollToIndexFailed`: scrolls as far as rows are drawn, and then tries again. */
    goFurther({ highestMeasuredFrameIndex: reached }: { highestMeasuredFrameIndex: number }) {
      const { id, reached: before, triesInVain } = wanted.current;
      wanted.current = { id, reached, triesInVain: reached > before ? 0 : triesInVain + 1 };
      const goesOn = triesInVain < MOST_TRIES_IN_VAIN;
      setIsSeeking(goesOn);
      if (!goesOn) return;
      list.current?.scrollToIndex({ index: Math.max(0, reached), animated: false });
      cancel.current = after(60, scroll);
    },
  };
}
