import { useEffect, useRef } from 'react';
import { canAdministerProjectTasks } from '@/data/permissions';
import { after, now } from '@/platform/clock';
import type { DragEnd } from '@/ui/row-list';
import { hapticFeedback } from '@/ui/widgets';
import { createDwell, type Dwell, NEST_DWELL_POLL_MS } from '../rules/dwell';
import { nestCandidate, readTaskDrop } from '../rules/task-drop';
import type { TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreen } from '../TaskScreenContext';
import { useLinkedDrop } from './useLinkedDrop';
import { useTaskDrop } from './useTaskDrop';

type RowDragState = {
  from: number;
  spacer: number;
  rows: readonly TaskTreeRow[];
  dwell: Dwell;
  stop: () => void;
};

/** Handles drags in the list: they change a task's place, and for administrators also its parent. */
export function useTreeDrag() {
  const { data, screen, treeRows, list, isTrash } = useTaskScreen();
  const dropTask = useTaskDrop();
  const handleLinkedDragEnd = useLinkedDrop();
  const drag = useRef<RowDragState>(null);
  useEffect(() => () => drag.current?.stop(), []);

  const isAdministrator = () => !isTrash && canAdministerProjectTasks(data.getView().project);

  function look() {
    const watch = drag.current;
    if (!watch) return;
    const hover = list.current?.hoverOffset() ?? null;
    if (hover === null) return;
    const state = watch.dwell.look(hover, now());
    if (state === 'moving') screen.set({ nestTargetId: null });
    if (state !== 'resting' || screen.get().nestTargetId) return;
    const nestTargetId = nestCandidate(data.getView().index, watch.rows, watch.from, watch.spacer);
    if (!nestTargetId) return;
    screen.set({ nestTargetId });
    hapticFeedback.medium();
  }

  return {
    onDragBegin(from: number) {
      screen.set({ dragArmed: true, nestTargetId: null });
      drag.current?.stop();
      const shown = treeRows.get();
      const watch = { from, spacer: from, rows: shown, dwell: createDwell(now()), stop: () => {} };
      drag.current = watch;
      if (shown[from]?.type === 'task' && isAdministrator()) watch.stop = every(NEST_DWELL_POLL_MS, look);
    },

    onPlaceholderChange(spacer: number) {
      const watch = drag.current;
      if (!watch) return;
      watch.spacer = spacer;
      watch.dwell.moved(now());
      screen.set({ nestTargetId: null });
    },

    onDragEnd({ data: order, from, to }: DragEnd<TaskTreeRow>) {
      drag.current?.stop();
      drag.current = null;
      const { nestTargetId: dwellTarget, expandedTaskIds } = screen.get();
      screen.set({ dragArmed: false, nestTargetId: null });
      const row = order[to];
      if (row?.type === 'linked') {
        if (from !== to) void handleLinkedDragEnd(order, to, row);
        return;
      }
      const { index } = data.getView();
      const drop = readTaskDrop({
        index,
        rows: order,
        from,
        to,
        dwellTarget,
        isAdministrator: isAdministrator(),
        expandedTaskIds,
      });
      if (!drop) return;
      hapticFeedback.light();
      void dropTask(drop);
    },
  };
}

function every(ms: number, work: () => void): () => void {
  let stop = after(ms, function next() {
    stop = after(ms, next);
    work();
  });
  return () => stop();
}
