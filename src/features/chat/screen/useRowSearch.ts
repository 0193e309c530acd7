import { createRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { FlatList, HostInstance } from 'react-native';
import type { Id } from '@/data/records';
import { wait } from '@/platform/clock';
import { measureAnchor } from '@/ui/anchor';
import type { Row } from '../rules/rows';
import { useChat, useChatUi } from './ChatContext';

// The list is inverted, so `viewPosition` counts from the bottom: 0.6 is a little above the middle.
const VIEW_POSITION = 0.6;
/** Until the search and the keyboard have made room for the list. */
const ROOM_MS = 200;
const ANIMATION_MS = 700;
const LOOKS_AT_REST = 4;

/** How far below its place a row lies; null if it isn't drawn. */
async function misplacement(row: HostInstance | null, list: FlatList<Row> | null): Promise<number | null> {
  const screen = (list?.getNativeScrollRef() ?? null) as HostInstance | null;
  const [its, whole] = await Promise.all([measureAnchor(row), measureAnchor(screen)]);
  return its && whole && its.y - whole.y - (1 - VIEW_POSITION) * (whole.height - its.height);
}

type Scroll = (animated: boolean, viewOffset: number) => boolean;

/**
 * Scrolls to a row, and looks where it really is until it rests in its place: the list goes by old measures, and
 * rows on the way may be measured late.
 */
async function scrollUntilThere(scroll: Scroll, look: () => Promise<number | null>, isOver: () => boolean) {
  await wait(ROOM_MS);
  while (!isOver() && !scroll(true, 0)) await wait(60);
  await wait(ANIMATION_MS);
  let [viewOffset, before] = [0, 0];
  for (let looks = 0; looks < LOOKS_AT_REST; await wait(100)) {
    const off = await look();
    if (isOver()) return;
    const isThere = off !== null && Math.abs(off) < 3;
    // At either end of the list, a row can't get to its place.
    looks = isThere || off === before ? looks + 1 : 0;
    before = off ?? 0;
    if (isThere) continue;
    // Also if it hasn't moved: rows that were measured late may have pushed it back.
    viewOffset += before;
    scroll(false, viewOffset);
  }
}

/** Moves the list to one message, also to one that hasn't been drawn yet, unless the person scrolls meanwhile. */
export function useRowSearch(rows: readonly Row[]) {
  const { ui } = useChat();
  const sought = useChatUi((state) => state.sought);
  const list = useRef<FlatList<Row>>(null);
  const isDrawn = useRef(true);
  const [isSeeking, setIsSeeking] = useState(false);

  /** Returns false as long as the list doesn't know where the row is. */
  const scroll = useEffectEvent((animated: boolean, viewOffset: number) => {
    const index = rows.findIndex(({ id }) => id === sought?.id);
    isDrawn.current = true;
    // The message may have been deleted meanwhile.
    if (index < 0) ui.set({ sought: null });
    else list.current?.scrollToIndex({ index, viewPosition: VIEW_POSITION, viewOffset, animated });
    setIsSeeking(!isDrawn.current);
    return isDrawn.current;
  });

  useEffect(() => {
    if (!sought) return;
    let isOver = false;
    const look = () => misplacement(sought.row.current, list.current);
    void scrollUntilThere(scroll, look, () => isOver).then(() => !isOver && ui.set({ sought: null }));
    return () => {
      isOver = true;
      setIsSeeking(false);
    };
  }, [sought, ui]);

  return {
    list,
    /** True while the row isn't drawn yet. The list then draws more rows at once. */
    isSeeking,
    scrollToEnd() {
      ui.set({ sought: null });
      list.current?.scrollToOffset({ offset: 0, animated: true });
    },
    showRow: (id: Id) => ui.set({ sought: { id, row: createRef() } }),
    /** For the list's `onScrollToIndexFailed`: scrolls as far as rows are drawn. */
    goFurther({ highestMeasuredFrameIndex: reached }: { highestMeasuredFrameIndex: number }) {
      isDrawn.current = false;
      list.current?.scrollToIndex({ index: Math.max(0, reached), animated: false });
    },
  };
}
