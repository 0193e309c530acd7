import { api, type ListOrderPlacement } from '../api';
import { type AppData, patchCachedListOrder } from '../app-data';
import { createListeners } from '../listeners';
import { moveInListOrder } from './placements';

/** The hand-made order of one list, as one screen shows it. */
export type ListOrder = {
  getPlacements: () => readonly ListOrderPlacement[];
  subscribe: (listener: () => void) => () => void;
  /** Takes the order from a copy of the app's data, unless a drag is still being saved. */
  sync: (appData: Pick<AppData, 'listOrders'> | null | undefined) => void;
  /** Shows a drag at once and saves it. Fails when the server doesn't take it. */
  move: (orderedKeys: readonly string[], movedKey: string, targetKey: string) => Promise<void>;
};

/** Always the same array: another one would render every card. */
const UNARRANGED: ListOrderPlacement[] = [];

export function createListOrder(listKey: string): ListOrder {
  let placements = UNARRANGED;
  /** What the server is known to hold. */
  let saved = placements;
  let underWay = 0;
  const listeners = createListeners();

  function show(next: ListOrderPlacement[]): void {
    placements = next;
    listeners.emit();
  }

  function showEverywhere(next: ListOrderPlacement[]): void {
    show(next);
    patchCachedListOrder(listKey, next);
  }

  return {
    getPlacements: () => placements,
    subscribe: listeners.add,
    sync: (appData) => {
      if (!appData?.listOrders || underWay > 0) return;
      saved = appData.listOrders[listKey] ?? UNARRANGED;
      show(saved);
    },
    move: async (orderedKeys, movedKey, targetKey) => {
      const next = moveInListOrder(orderedKeys, placements, movedKey, targetKey);
      underWay += 1;
      showEverywhere(next);
      try {
        await api.saveListOrder(listKey, next);
        saved = next;
      } catch (error) {
        // A later drag includes this one. While one is in flight, its outcome decides what stays.
        if (underWay === 1) showEverywhere(saved);
        throw error;
      } finally {
        underWay -= 1;
      }
    },
  };
}
