import { LayoutAnimation } from 'react-native';
import type { Id } from '@/data/records';
import { withEntry, withoutEntry } from '@/data/state';
import { after, now } from '@/platform/clock';
import { linkedKey } from '../rules/linked-entries';
import { ancestorIds } from '../rules/task-index';
import { TASK_REVEAL_WINDOW_MS, taskRowKey } from '../rules/tree-rows';
import { linkedEntriesOf } from '../store/linked';
import type { TaskScreenValue } from '../TaskScreenContext';

const { Types, Properties } = LayoutAnimation;
// Without `create`: `RevealRow` fades in new rows.
const MOVING = {
  duration: 220,
  update: { type: Types.easeInEaseOut },
  delete: { type: Types.easeInEaseOut, property: Properties.opacity },
};

/**
 * Opens or closes a task's branch, which was open or not at the tap. One with nothing below it doesn't open. A tap
 * waits for a second one: if the branch was opened meanwhile for a new note in it, it must not close again.
 */
export function toggleTaskOpen(context: TaskScreenValue, id: Id, isOpen: boolean): void {
  const { data, screen } = context;
  const { expandedTaskIds, dragArmed } = screen.get();
  if (expandedTaskIds.has(id) !== isOpen) return;
  const entries = linkedEntriesOf(context, id);
  if (!isOpen && entries.length === 0 && data.getView().index.childrenOf(id).length === 0) return;
  if (!dragArmed) LayoutAnimation.configureNext(MOVING);
  if (isOpen) {
    screen.set({ recentExpand: null, expandedTaskIds: withoutEntry(expandedTaskIds, id) });
    return;
  }
  const keys = entries.slice(0, 2).map((entry) => linkedKey(id, entry));
  screen.set((state) => ({
    recentExpand: dragArmed ? null : id,
    expandedAt: now(),
    expandedTaskIds: withEntry(state.expandedTaskIds, id),
    openLinkedKeys: withEntry(state.openLinkedKeys, ...keys),
    freshLinkedId: keys.length > 0 ? null : state.freshLinkedId,
  }));
  after(TASK_REVEAL_WINDOW_MS, () =>
    screen.set(({ recentExpand }) => (recentExpand === id ? { recentExpand: null } : {})),
  );
}

/** Expands a task and all above it, and scrolls to the top of its branch. */
export function focusTask(context: TaskScreenValue, id: Id): void {
  const { data, screen } = context;
  const { index } = data.getView();
  if (!index.get(id)) return;
  const above = ancestorIds(index, id);
  screen.set(({ expandedTaskIds }) => ({ expandedTaskIds: withEntry(expandedTaskIds, ...above, id) }));
  const top = above.findLast((ancestor) => index.get(ancestor)) ?? id;
  context.list.current?.scrollToKey(taskRowKey(top));
}
