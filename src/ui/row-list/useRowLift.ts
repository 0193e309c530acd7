import { type RefObject, useEffect, useRef, useState } from 'react';
import type { HostInstance, ScrollViewInstance } from 'react-native';
import type { State } from '@/data/state';
import { measureAnchor } from '../anchor';
import { useKeepTouches } from '../masonry/keep-touches';
import { edgeScroll, moved } from './landing';
import type { RowMoves } from './row-moves';
import type { RowPlaces } from './row-places';
import type { Sight } from './row-window';
import { useFingerDrag } from './useFingerDrag';

export type DragEnd<T> = { data: T[]; from: number; to: number };

export type DragHandlers<T> = {
  onDragBegin: (from: number) => void;
  onPlaceholderChange: (index: number) => void;
  /** Always follows a begin, be it that the row lands where it was. */
  onDragEnd: (end: DragEnd<T>) => void;
};

type List<T> = {
  data: readonly T[];
  keyOf: (item: T) => string;
  moves: RowMoves;
  places: RowPlaces<T>;
  sight: State<Sight>;
  box: RefObject<HostInstance | null>;
  list: RefObject<ScrollViewInstance | null>;
};

/** Carries one row over the others, and scrolls the list where the finger nears its ends. */
export function useRowLift<T>(
  { data, keyOf, moves, places, sight, box, list }: List<T>,
  handlers: DragHandlers<T>,
) {
  // What arrives during a drag waits for its end, or the rows would move away under the finger.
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
  // Counted from the row's own place, which moves when rows above it are measured for the first time.
  const scrollPast = (index: number) => sight.get().top - places.offsetOf(shown, index);
  const scrolledSinceLift = () => scrollPast(moves.getDrag()?.from ?? 0) - now.current.startScroll;
  const hover = () => now.current.way + scrolledSinceLift();
  const followFinger = () => {
    const spacer = moves.carry(hover(), heightAt);
    if (spacer !== null) handlers.onPlaceholderChange(spacer);
  };

  const { gesture, lifted, arm, followScroll } = useFingerDrag({
    onMove: (way, finger) => {
      Object.assign(now.current, { way, finger });
      followFinger();
    },
    onEnd: () => {
      const drag = moves.getDrag();
      if (!drag) return;
      now.current.stopScrolling();
      const { from, spacer: to } = drag;
      moves.end();
      setHeld(null);
      handlers.onDragEnd({ data: moved(shown, from, to), from, to });
    },
  });
  useEffect(() => () => now.current.stopScrolling(), []);
  useKeepTouches(box, () => moves.getDrag() !== null);

  return {
    gesture,
    lifted,
    shown,
    isCarrying: held !== null,
    hoverOffset: () => (moves.getDrag() ? hover() : null),

    scrolled() {
      if (!moves.getDrag()) return;
      followScroll(scrolledSinceLift());
      followFinger();
    },

    take(key: string) {
      const keys = data.map(keyOf);
      const from = keys.indexOf(key);
      if (from < 0 || moves.getDrag()) return;
      Object.assign(now.current, { way: 0, finger: 0, startScroll: scrollPast(from) });
      arm();
      setHeld(data);
      moves.lift(keys, from, heightAt(from));
      void measureAnchor(box.current).then((area) => {
        if (area) now.current.area = area;
      });
      now.current.stopScrolling = everyFrame(() => {
        const step = now.current.finger
          ? edgeScroll(now.current.finger, now.current.area.y, now.current.area.height)
          : 0;
        if (step) list.current?.scrollTo({ y: Math.max(0, sight.get().top + step), animated: false });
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
