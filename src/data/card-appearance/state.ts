import { createListeners } from '../listeners';
import type { Appearances, WorkspaceCardAppearance } from './appearance';
import { writeDeviceCopy } from './device-copy';

export type CardAppearanceState = {
  userId: string;
  /** What cards show. */
  items: Appearances;
  /** What the server hasn't confirmed yet; a removal is in here too. */
  pending: Appearances;
  /** The device's copy has been read. */
  loaded: boolean;
};

export const emptyState = (userId = ''): CardAppearanceState => ({
  userId,
  items: new Map(),
  pending: new Map(),
  loaded: false,
});

let state = emptyState();
const listeners = createListeners();

export const getCardAppearances = (): CardAppearanceState => state;

export const subscribeCardAppearances = listeners.add;

export function publish(next: CardAppearanceState): void {
  state = next;
  listeners.emit();
}

/** What `items` and `pending` have for one workspace. */
export type Entry = { item?: WorkspaceCardAppearance | null; pending?: WorkspaceCardAppearance | null };

export const entryOf = (workspaceId: string): Entry => ({
  item: state.items.get(workspaceId),
  pending: state.pending.get(workspaceId),
});

function withEntry(map: Appearances, key: string, value: WorkspaceCardAppearance | null | undefined) {
  const next = new Map(map);
  if (value) next.set(key, value);
  else next.delete(key);
  return next;
}

/** Shows and stores a workspace's entries. */
export function putEntry(workspaceId: string, { item, pending }: Entry): void {
  publish({
    ...state,
    items: withEntry(state.items, workspaceId, item?.effect === 'none' ? null : item),
    pending: withEntry(state.pending, workspaceId, pending),
  });
  void writeDeviceCopy(state.userId, state);
}
