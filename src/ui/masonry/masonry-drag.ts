import { after, now } from '@/platform/clock';
import { hapticFeedback } from '@/ui/widgets/haptic-feedback';
import { orderUnderPoint, readDrop } from './drop-place';
import type { MasonryMeasures } from './layout';
import { reconcileOrder } from './order';

const REORDER_LOCK_MS = 160;
const SETTLE_MS = 360;

/** What a drag changes in the way the grid is drawn. */
export type ShownDrag = { activeKey: string | null; order: string[] | null; animate: boolean };

export type DragSurroundings = {
  keys: string[];
  measures: MasonryMeasures;
  onDragStart: () => void;
  onDragEnd: () => void;
  /** Gets the indices of two cards: the dragged one takes the place of the other. */
  onMove: (from: number, to: number) => void;
  onHold: (at: number) => void;
};

export const AT_REST: ShownDrag = { activeKey: null, order: null, animate: false };

/** One grid's drag. Its gesture runs on the animation thread and only reports where the card is. */
export function createMasonryDrag(show: (shown: ShownDrag) => void) {
  let grid: DragSurroundings | null = null;
  let drag: { key: string; order: string[]; lockedUntil: number } | null = null;
  let cancelRest = () => {};

  function end() {
    drag = null;
    show({ ...AT_REST, animate: true });
    cancelRest = after(SETTLE_MS, () => show(AT_REST));
    grid?.onDragEnd();
  }

  return {
    isDragging: () => drag !== null,

    /** Called after each render. If the dragged card is gone, its drag ends. */
    update(next: DragSurroundings) {
      grid = next;
      if (drag && !next.keys.includes(drag.key)) end();
    },

    start(key: string) {
      if (!grid?.keys.includes(key)) return;
      cancelRest();
      drag = { key, order: grid.keys, lockedUntil: 0 };
      show({ activeKey: key, order: grid.keys, animate: true });
      hapticFeedback.medium();
      grid.onDragStart();
    },

    hitTest(x: number, y: number) {
      if (!grid || !drag || now() < drag.lockedUntil) return;
      const { key } = drag;
      const order = orderUnderPoint(reconcileOrder(drag.order, grid.keys), key, { x, y }, grid.measures);
      if (!order) return;
      drag = { key, order, lockedUntil: now() + REORDER_LOCK_MS };
      show({ activeKey: key, order, animate: true });
      hapticFeedback.selection();
    },

    drop(travel: number) {
      if (!grid || !drag) return;
      const { key, order } = drag;
      const { keys, onMove, onHold } = grid;
      end();
      const drop = readDrop(keys, reconcileOrder(order, keys), key, travel);
      if (drop?.kind === 'move') onMove(drop.from, drop.to);
      if (drop?.kind === 'hold') onHold(drop.at);
    },

    /** Called when the grid unmounts. */
    dispose() {
      if (drag) end();
      cancelRest();
    },
  };
}
