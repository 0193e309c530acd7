import { useEffect } from 'react';
import { LayoutAnimation } from 'react-native';
import type { ChecklistStore } from '../store/checklist-store';

const { Types, Properties } = LayoutAnimation;
const FADE = { type: Types.easeInEaseOut, property: Properties.opacity };

/** Lets rows glide to their new places, and fade when they come and go. */
export function useMovingRows(store: ChecklistStore, duration: number): void {
  useEffect(() => {
    const orderOf = () => store.get().items.map(({ clientId }) => clientId);
    let shown = orderOf();
    return store.subscribe(() => {
      const next = orderOf();
      const hasMoved = next.length !== shown.length || next.some((clientId, at) => clientId !== shown[at]);
      // The first rows appear without an animation.
      if (hasMoved && shown.length > 0) {
        const update = { type: Types.easeInEaseOut };
        LayoutAnimation.configureNext({ duration, update, create: FADE, delete: FADE });
      }
      shown = next;
    });
  }, [store, duration]);
}
