import { createState, toggled } from '@/data/state';

const NONE: ReadonlySet<string> = new Set();

/** The keys of the selected cards of one screen, which is in selection mode while there are any. */
export function createSelection() {
  const state = createState({ keys: NONE });
  return {
    get: () => state.get().keys,
    subscribe: state.subscribe,
    isActive: () => state.get().keys.size > 0,
    toggle: (key: string) => state.set(({ keys }) => ({ keys: toggled(keys, key) })),
    clear: () => state.set({ keys: NONE }),
  };
}

export type Selection = ReturnType<typeof createSelection>;
