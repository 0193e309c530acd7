import { after, now } from '@/platform/clock';
import { hapticFeedback } from '@/ui/widgets/haptic-feedback';
import { orderUnderPoint, readDrop } from './drop-place';
import type { MasonryMeasures } from './layout';
import { reconcileOrder } from './order';

const REORDER_LOCK_MS = 160;
const SETTLE_MS = 360;

/** What a drag changes of the drawn grid. */
export type ShownDrag = { activeKey: string | null; order: string[] | null; animate: boolean };

export type DragSurroundings = {
  keys: string[];
  measures: MasonryMeasures;
  onDragStart: () => void;
  onDragEnd: () => void;
  /** The cards at two indices: the dragged one goes to the place of the other. */
  onMove: (from: number, to: number) => void;
  onHold: (at: number) => void;
};

export const AT_REST: ShownDrag = { activeKey: null, order: null, animate: false };

/** One grid's drag. The finger's side of it runs elsewhere and only tells where the card is. */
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

    /** Takes what was drawn last. A dragged card that has gone ends its drag. */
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

    /** For a grid that goes away. */
    dispose() {
      if (drag) end();
      cancelRest();
    },
  };
}
