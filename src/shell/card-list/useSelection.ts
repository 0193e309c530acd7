import { useState, useSyncExternalStore } from 'react';
import { createSelection, type Selection } from './selection';

/** Made once for the screen; its handlers may hold it for good. */
export const useSelection = (): Selection => useState(createSelection)[0];

export const useSelectedKeys = ({ subscribe, getKeys }: Selection): ReadonlySet<string> =>
  useSyncExternalStore(subscribe, getKeys, getKeys);

/** For cards, which are then drawn anew only when their own mark changes. */
export const useIsSelected = ({ subscribe, getKeys }: Selection, key: string): boolean =>
  useSyncExternalStore(subscribe, () => getKeys().has(key));

export const useIsSelecting = ({ subscribe, isActive }: Selection): boolean =>
  useSyncExternalStore(subscribe, isActive, isActive);
