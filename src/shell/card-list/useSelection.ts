import { useState } from 'react';
import { useStore } from '@/ui/hooks/useStore';
import { createSelection, type Selection } from './selection';

/** The screen's selection. It is the same object while the screen is mounted, so that handlers can keep it. */
export const useSelection = (): Selection => useState(createSelection)[0];

export const useSelectedKeys = (selection: Selection): ReadonlySet<string> => useStore(selection);

/** For cards: each one renders again only when it is selected or deselected itself. */
export const useIsSelected = (selection: Selection, key: string): boolean =>
  useStore(selection, (keys) => keys.has(key));

export const useIsSelecting = (selection: Selection): boolean => useStore(selection, (keys) => keys.size > 0);
