import { useEffect } from 'react';
import { useStore } from '@/ui/hooks/useStore';
import {
  bottomBarStore,
  loadBottomBarPreferences,
  resetBottomBarItems,
  setBottomBarItems,
} from './bottom-bar-store';
import { BOTTOM_BAR_CONFIG, BOTTOM_BAR_MIN, type BottomBarPageKey, type BottomBarScreen } from './pages';

export type BottomBarItemsState = {
  items: BottomBarPageKey[];
  customized: boolean;
  loaded: boolean;
  max: number;
  min: number;
  available: BottomBarPageKey[];
  setItems: (items: BottomBarPageKey[]) => Promise<void>;
  reset: () => Promise<void>;
};

/** The pages of one bar, in the user's order. */
export function useBottomBarItems(screen: BottomBarScreen): BottomBarItemsState {
  const { value, loaded } = useStore(bottomBarStore);
  useEffect(() => void loadBottomBarPreferences(), []);
  const { defaults, max, available } = BOTTOM_BAR_CONFIG[screen];
  const own = value[screen];
  return {
    items: own ?? defaults,
    customized: own !== undefined,
    loaded,
    max,
    min: BOTTOM_BAR_MIN,
    available,
    setItems: (items) => setBottomBarItems(screen, items),
    reset: () => resetBottomBarItems(screen),
  };
}
