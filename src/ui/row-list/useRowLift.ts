import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { HostInstance, ScrollViewInstance } from 'react-native';
import type { State } from '@/data/state';
import { measureAnchor } from '../anchor';
import { useKeepTouches } from '../masonry/keep-touches';
import { edgeScroll, moved } from './landing';
import type { RowMoves } from './row-moves';
import type { RowPlaces } from './row-places';
import type { Viewport } from './row-window';
import { useFingerDrag } from './useFingerDrag';

export type DragEnd<T> = { data: T[]; from: number; to: number };

export type DragHandlers<T> = {
  onDragBegin: (from: number) => void;
  onPlaceholderChange: (index: number) => void;
  /** Always follows `onDragBegin`, even if the row lands where it was. */
  onDragEnd: (end: DragEnd<T>) => void;
};

/** What scrolls under a dragged row: the row's own list, or for an `embedded` one the list around it. */
export type Scroller = {
  viewport: State<Viewport>;
  box: RefObject<HostInstance | null>;
  list: RefObject<ScrollViewInstance | null>;
};

type List<T> = {
  data: readonly T[];
  keyOf: (item: T) => string;
  moves: RowMoves;
  places: RowPlaces<T>;
  box: RefObject<HostInstance | null>;
  scroller: Scroller;
};

/** Carries one row over the others, and scrolls the list where the finger nears its ends. */
export function useRowLift<T>(
  { data, keyOf, moves, places, box, scroller }: List<T>,
  handlers: DragHandlers<T>,
) {
  const { viewport } = scroller;
  // New data waits for the end of a drag, or the rows would move away under the finger.
  const [held, setHeld] = useState<readonly T[] | null>(null);
  const shown = held ?? data;
  const now = useRef({
    startScroll: 0,
    way: 0,
    finger: 0,
    area: { y: 0, height: 0 },
    stopScrolling: () => {},
  });

  const heightAt = (index: number) => places.heightOf(shown[index]!);
  // Measured from the row's own place: it moves when rows above are drawn and aren't as high as guessed.
  const scrollPast = (index: number) => viewport.get().top - places.offsetOf(shown, index);
  const scrolledSinceLift = () => scrollPast(moves.getDrag()?.from ?? 0) - now.current.startScroll;
  const hover = () => now.current.way + scrolledSinceLift();
  const followFinger = () => {
    const spacer = moves.carry(hover(), heightAt);
    if (spacer !== null) handlers.onPlaceholderChange(spacer);
  };

  const land = (from: number, to: number) => {
    now.current.stopScrolling();
    moves.end();
    setHeld(null);
    handlers.onDragEnd({ data: moved(shown, from, to), from, to });
  };

  const { gesture, lifted, rested, arm, followScroll } = useFingerDrag({
    onMove: (way, finger) => {
      Object.assign(now.current, { way, finger });
      followFinger();
    },
    onEnd: () => {
      const drag = moves.getDrag();
      if (drag) land(drag.from, drag.spacer);
    },
  });
  // If the list goes away under the finger, its row goes back to its place.
  const leave = useEffectEvent(() => {
    const drag = moves.getDrag();
    if (!drag) return;
    handlers.onPlaceholderChange(drag.from);
    land(drag.from, drag.from);
  });
  useEffect(() => () => leave(), []);
  useKeepTouches(box, () => moves.getDrag() !== null);

  const follow = useEffectEvent(() => {
    if (!moves.getDrag()) return;
    followScroll(scrolledSinceLift());
    followFinger();
  });
  useEffect(() => viewport.subscribe(() => follow()), [viewport]);

  /** The page around a list doesn't scroll on once the row has reached the list's end. */
  const mayLead = (step: number, count: number) =>
    scroller.box === box || moves.getDrag()?.spacer !== (step < 0 ? 0 : count - 1);

  return {
    gesture,
    lifted,
    rested,
    shown,
    isCarrying: held !== null,
    hoverOffset: () => (moves.getDrag() ? hover() : null),

    take(key: string) {
      const keys = data.map(keyOf);
      const from = keys.indexOf(key);
      if (from < 0 || moves.getDrag()) return;
      Object.assign(now.current, { way: 0, finger: 0, startScroll: scrollPast(from) });
      arm();
      setHeld(data);
      moves.lift(keys, from, heightAt(from));
      void measureAnchor(scroller.box.current).then((area) => {
        if (area) now.current.area = area;
      });
      now.current.stopScrolling = everyFrame(() => {
        const { finger, way, area } = now.current;
        const step = edgeScroll(finger, way, area.y, area.height);
        if (!step || !mayLead(step, keys.length)) return;
        scroller.list.current?.scrollTo({ y: Math.max(0, viewport.get().top + step), animated: false });
      });
      handlers.onDragBegin(from);
    },
  };
}

function everyFrame(work: () => void): () => void {
  let frame = requestAnimationFrame(function next() {
    work();
    frame = requestAnimationFrame(next);
  });
  return () => cancelAnimationFrame(frame);
}
