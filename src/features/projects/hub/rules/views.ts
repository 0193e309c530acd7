import type { ListOrderPlacement } from '@/data/api';
import { withListOrder } from '@/data/list-order/placements';
import { isPinOf } from '@/data/preferences/resource-pins';
import type { Id } from '@/data/records';
import { type ResourceItem, resourceKey } from '@/data/resource-item';
import type { HubContent } from './content';
import { workspaceOf } from './scope';

export type HubView = 'all' | 'active' | 'notes' | 'checklists' | 'assigned';

/** The user's pins and manual order. */
export type HubOrder = {
  pinned: { project: Id | null; note: Id | null; checklist: Id | null };
  /** Card keys in an order that was made in an earlier version of the app. */
  manualOrder: string[];
  placements: readonly ListOrderPlacement[];
};

export const UNORDERED: HubOrder = {
  pinned: { project: null, note: null, checklist: null },
  manualOrder: [],
  placements: [],
};

/** Assigned tasks have a prefix of their own, as in the stored `manualOrder`. */
export const cardKey = (item: ResourceItem): string =>
  item.resourceType === 'task' ? `assigned-task-${item._id}` : resourceKey(item);

function cardsOf(content: HubContent, view: HubView): ResourceItem[] {
  const { projects, notes, checklists, assignedTasks } = content;
  if (view === 'active') return projects;
  if (view === 'notes') return notes;
  if (view === 'checklists') return checklists;
  if (view === 'assigned') return content.shared;
  return [...projects, ...notes, ...checklists, ...assignedTasks];
}

export const isPinned = (item: ResourceItem, { pinned }: Pick<HubOrder, 'pinned'>): boolean =>
  item.resourceType !== 'task' && isPinOf(pinned[item.resourceType], item._id);

// Invalid dates sort last. As NaN they would count as equal to every other date.
const changedAt = ({ updatedAt }: ResourceItem): number => Date.parse(updatedAt ?? '') || 0;
const newestFirst = (a: ResourceItem, b: ResourceItem) => changedAt(b) - changedAt(a);

/** The cards of a view in the order in which they are shown. */
export function orderedCards(content: HubContent, view: HubView, order: HubOrder): ResourceItem[] {
  const cards = cardsOf(content, view);
  if (view !== 'all' && view !== 'active') return [...cards].sort(newestFirst);
  const isFirst = (item: ResourceItem) => isPinned(item, order);
  const ranks = new Map(order.manualOrder.map((key, rank) => [key, rank]));
  const rankOf = (item: ResourceItem) => ranks.get(cardKey(item)) ?? ranks.size;
  const sorted = [...cards].sort(
    (a, b) => Number(isFirst(b)) - Number(isFirst(a)) || rankOf(a) - rankOf(b) || newestFirst(a, b),
  );
  return view === 'all' ? withListOrder(sorted, order.placements, isFirst) : sorted;
}

export function hubCounts({ projects, notes, checklists, assignedTasks, shared }: HubContent) {
  const all = projects.length + notes.length + checklists.length + assignedTasks.length;
  return { all, assigned: shared.length };
}

/** The number of items by workspace id; "personal" counts those without a workspace. */
export function workspaceCounts({ projects, notes, checklists }: HubContent): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const item of [...projects, ...notes, ...checklists]) {
    const id = workspaceOf(item) || 'personal';
    counts[id] = (counts[id] ?? 0) + 1;
  }
  return counts;
}
