import type { NoteStroke } from '@/data/records';
import { type StrokePoint, toTenth } from './strokes';

const BOTTOM_MARGIN = 120;
/** How far a finger gets before the phone knows that it goes a step back. */
const STEP_BACK = 64;

/** What the gesture needs to know at each touch. */
export type Canvas = {
  color: string;
  strokeWidth: number;
  /** The visible height; unknown at first. */
  height?: number;
  scrollOffset: number;
  onStroke: (stroke: NoteStroke) => void;
  onScrollBy?: (dy: number) => void;
  /** Called when a stroke comes near the lower edge, to make room below it. */
  onNeedMoreSpace?: () => void;
};

type Place = { pageX: number; pageY: number };
export type Touch = Place & { locationX: number; locationY: number; touches: readonly Place[] };

/** One finger draws, two scroll. A second finger cancels the stroke that the first has begun. */
export function createStrokeGesture(canvas: () => Canvas, show: (stroke: NoteStroke | null) => void) {
  let stroke: NoteStroke | null = null;
  let origin = { x: 0, y: 0 };
  let middle: number | null = null;
  let askedAt: number | null = null;

  const pointOf = ({ pageX, pageY }: Place): StrokePoint => ({
    x: toTenth(pageX - origin.x),
    y: toTenth(pageY - origin.y + canvas().scrollOffset),
  });
  const draw = (next: NoteStroke | null) => {
    stroke = next;
    show(next);
  };

  function scroll([first, second]: readonly Place[]) {
    const next = (first!.pageY + second!.pageY) / 2;
    if (middle !== null) canvas().onScrollBy?.(middle - next);
    else draw(null);
    middle = next;
  }

  function askForRoom(localY: number) {
    const { height, scrollOffset, onNeedMoreSpace } = canvas();
    if (!height || localY <= height - BOTTOM_MARGIN || askedAt === height + scrollOffset) return;
    askedAt = height + scrollOffset;
    onNeedMoreSpace?.();
  }

  function end() {
    const finished = stroke;
    middle = null;
    draw(null);
    if (finished) canvas().onStroke(finished);
  }

  return {
    start(touch: Touch) {
      origin = { x: touch.pageX - touch.locationX, y: touch.pageY - touch.locationY };
      middle = null;
      const { color, strokeWidth } = canvas();
      draw({ color, width: strokeWidth, points: [pointOf(touch)] });
    },
    move(touch: Touch) {
      if (touch.touches.length > 1) return scroll(touch.touches);
      if (middle !== null || !stroke) return;
      draw({ ...stroke, points: [...stroke.points, pointOf(touch)] });
      askForRoom(touch.pageY - origin.y);
    },
    end,
    /** The phone has taken the finger. If it was for a step back, no mark stays at the edge. */
    cancel() {
      const [start, ...others] = stroke?.points ?? [];
      if (others.every(({ x, y }) => Math.hypot(x - start!.x, y - start!.y) < STEP_BACK)) draw(null);
      end();
    },
  };
}
