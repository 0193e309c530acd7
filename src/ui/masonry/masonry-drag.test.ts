import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createMasonryDrag, type ShownDrag } from './masonry-drag';

const measures = { heights: new Map(), columnWidth: 170, gap: 12, defaultHeight: 180 };
const OVER_B = [200, 50] as const;
const OVER_C = [50, 250] as const;

function makeGrid() {
  let shown: ShownDrag | null = null;
  const drag = createMasonryDrag((next) => {
    shown = next;
  });
  const calls = { onDragStart: vi.fn(), onDragEnd: vi.fn(), onMove: vi.fn(), onHold: vi.fn() };
  const draw = (keys: string[]) => drag.update({ keys, measures, ...calls });
  draw(['A', 'B', 'C']);
  return { drag, draw, calls, order: () => shown?.order };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('Cards move out of the way one at a time, and the drop is told once', () => {
  const { drag, calls, order } = makeGrid();
  drag.start('A');
  drag.hitTest(...OVER_B);
  drag.hitTest(...OVER_C);
  expect(order()).toEqual(['B', 'A', 'C']);
  vi.advanceTimersByTime(160);
  drag.hitTest(...OVER_C);
  expect(order()).toEqual(['B', 'C', 'A']);

  drag.drop(300);
  drag.drop(300);
  expect(order()).toBeNull();
  expect(calls.onMove.mock.calls).toEqual([[0, 2]]);
  expect(calls.onDragEnd).toHaveBeenCalledOnce();
});

test('A rest without movement is a hold', () => {
  const { drag, calls } = makeGrid();
  drag.start('B');
  drag.drop(5);
  expect(calls.onHold.mock.calls).toEqual([[1]]);
  expect(calls.onMove).not.toHaveBeenCalled();
});

test('A card that is deleted while it is dragged ends its drag without a report', () => {
  const { drag, draw, calls } = makeGrid();
  drag.start('A');
  drag.hitTest(...OVER_B);
  draw(['B', 'C']);
  drag.drop(300);
  expect(calls.onDragEnd).toHaveBeenCalledOnce();
  expect(calls.onMove).not.toHaveBeenCalled();
});
