import { useEffect, useRef } from 'react';
import type { FlatList } from 'react-native';
import type { Id } from '@/data/records';
import { after } from '@/platform/clock';
import type { Row } from '../rules/rows';

// The list counts from its lower end: 0.4 of the height from the top.
const PLACE = { viewPosition: 0.6, animated: true };
const MOST_TRIES = 40;

/** Moves the list to one message, also to one that hasn't been drawn yet. */
export function useRowSearch(rows: readonly Row[]) {
  const list = useRef<FlatList<Row>>(null);
  const wanted = useRef({ id: '', tries: 0 });
  const cancel = useRef(() => {});
  useEffect(() => () => cancel.current(), []);

  const scroll = () => {
    const index = rows.findIndex(({ id }) => id === wanted.current.id);
    if (index >= 0) list.current?.scrollToIndex({ index, ...PLACE });
  };

  return {
    list,
    scrollToEnd: () => list.current?.scrollToOffset({ offset: 0, animated: true }),
    showRow(id: Id) {
      wanted.current = { id, tries: 0 };
      scroll();
    },
    /** Goes as far as the list is drawn; what is drawn there brings it further. */
    goFurther({ highestMeasuredFrameIndex }: { highestMeasuredFrameIndex: number }) {
      wanted.current.tries += 1;
      if (wanted.current.tries > MOST_TRIES) return;
      list.current?.scrollToIndex({ index: Math.max(0, highestMeasuredFrameIndex), animated: false });
      cancel.current = after(60, scroll);
    },
  };
}
