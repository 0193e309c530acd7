import { useState } from 'react';
import { createListOrder } from '@/data/list-order';
import { useStore } from '../hooks/useStore';

/** The hand-made order of a screen's list. `listKey` stays the same as long as the screen lives. */
export function useListOrder(listKey: string, onError?: (error: unknown) => void) {
  const [order] = useState(() => createListOrder(listKey));
  return {
    placements: useStore({ get: order.getPlacements, subscribe: order.subscribe }),
    syncListOrder: order.sync,
    /** Shows a drag at once and saves it. Never fails: `onError` hears of it. */
    moveCard: (orderedKeys: readonly string[], movedKey: string, targetKey: string): Promise<void> =>
      order.move(orderedKeys, movedKey, targetKey).catch((error) => onError?.(error)),
  };
}
