import { useState } from 'react';
import { useStore } from '@/ui/hooks/useStore';
import { createSelection, type Selection } from './selection';

/** Made once for the screen; its handlers may hold it for good. */
export const useSelection = (): Selection => useState(createSelection)[0];

export const useSelectedKeys = (selection: Selection): ReadonlySet<string> => useStore(selection);

/** For cards, which are then drawn anew only when their own mark changes. */
export const useIsSelected = (selection: Selection, key: string): boolean =>
  useStore(selection, (keys) => keys.has(key));

export const useIsSelecting = (selection: Selection): boolean => useStore(selection, (keys) => keys.size > 0);
