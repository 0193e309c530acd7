export { loadBottomBarPreferences, resetBottomBarItems, setBottomBarItems } from './bottom-bar-store';
export {
  BOTTOM_BAR_CONFIG,
  BOTTOM_BAR_PAGES,
  BOTTOM_BAR_SCREENS,
  type BottomBarPageKey,
  sanitizeBottomBarItems,
} from './pages';
export { type BottomBarItemsState, useBottomBarItems } from './useBottomBarItems';
