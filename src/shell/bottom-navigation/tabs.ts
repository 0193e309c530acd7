import type { BarEntry } from './BarButton';
import type { BottomNavItem } from './types';
import type { WorkspaceEntry } from './useWorkspaceEntries';

type OpenMenu = (touchX: number) => void;

/** One of the screen's own tabs. Pressing the active one only opens its menu. */
export function itemTab(
  { opensContentMenu, onLongPress, ...item }: BottomNavItem,
  activeKey: string | undefined,
  onItemPress: ((key: string) => void) | undefined,
  openContentMenu: OpenMenu | undefined,
): BarEntry {
  const active = String(item.key) === String(activeKey);
  return {
    ...item,
    active,
    accessibilityLabel: item.accessibilityLabel ?? item.label,
    onPress: (touchX) => {
      if (!active) onItemPress?.(item.key);
      if (opensContentMenu) openContentMenu?.(touchX);
    },
    onLongPress,
  };
}

type WorkspaceTab = {
  active: boolean;
  label: string;
  select: () => void;
  onContentFilterPress: ((key: string) => void) | undefined;
  openContentMenu: OpenMenu | undefined;
  /** The menu opens on a long press in place of a press. */
  onLongPressOnly: boolean;
};

/** The tab of one workspace. The content menu, if there is one, belongs to the tab for all workspaces. */
export function workspaceTab({ key, icon, filter }: WorkspaceEntry, tab: WorkspaceTab): BarEntry {
  const openMenu = filter.type === 'all' ? tab.openContentMenu : undefined;
  return {
    key,
    icon,
    active: tab.active,
    accessibilityLabel: tab.label,
    onPress: (touchX) => {
      if (!tab.active) tab.select();
      if (!openMenu) return;
      tab.onContentFilterPress?.('all');
      if (!tab.onLongPressOnly) openMenu(touchX);
    },
    onLongPress: tab.onLongPressOnly ? openMenu : undefined,
  };
}
