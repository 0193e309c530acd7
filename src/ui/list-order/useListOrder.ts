import { useState } from 'react';
import { createListOrder } from '@/data/list-order';
import { useStore } from '../hooks/useStore';

/** The order in which the user arranged a list. `listKey` must not change while the screen is mounted. */
export function useListOrder(listKey: string, onError?: (error: unknown) => void) {
  const [order] = useState(() => createListOrder(listKey));
  return {
    placements: useStore({ get: order.getPlacements, subscribe: order.subscribe }),
    syncListOrder: order.sync,
    /** Shows a move at once and saves it. Never rejects: `onError` gets the failure. */
    moveCard: (orderedKeys: readonly string[], movedKey: string, targetKey: string): Promise<void> =>
      order.move(orderedKeys, movedKey, targetKey).catch((error) => onError?.(error)),
  };
}
