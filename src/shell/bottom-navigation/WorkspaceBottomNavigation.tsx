/*
 * Draws a bar of icon buttons and the two menus that open above it. The buttons are first gathered
 * as plain entries in one list: home, then a middle part, then the screen's actions and the create
 * button. The middle is the collapsed workspace button, the screen's own tabs or the workspace
 * tabs, in that order of preference. An entry that opens a menu hands the touch position to an
 * opener from `useMenus`, which places and shows it. The number of entries and the window width
 * decide the layout that bar, buttons and menus share.
 */
import { useWindowDimensions } from 'react-native';
import { useTranslation } from '@/i18n';
import { BarButton, type BarEntry } from './BarButton';
import { BarFrame } from './BarFrame';
import { FloatingMenu } from './FloatingMenu';
import { barLayout, MENU_WIDTH } from './layout';
import { itemTab, workspaceTab } from './tabs';
import type { BottomNavAction, BottomNavItem, ContentFilterOption } from './types';
import { useHomeButton } from './useHomeButton';
import { useMenus } from './useMenus';
import { useWorkspaceEntries } from './useWorkspaceEntries';

type Props = {
  onCreatePress?: () => void;
  /** Accepted from screens that name their create button, but unused: the bar shows no labels. */
  createLabel?: string;
  actions?: BottomNavAction[];
  /** The screen's own tabs, in place of the workspaces. */
  items?: BottomNavItem[];
  /**
   * Matters only together with `items`. `itemTab` compares it as a string, and doesn't call
   * `onItemPress` for the tab that is already active.
   */
  activeKey?: string;
  onItemPress?: (key: string) => void;
  contentFilters?: ContentFilterOption[];
  activeContentFilter?: string;
  onContentFilterPress?: (key: string) => void;
  /**
   * Affects only the workspace tabs. The screen's own tabs decide by their `opensContentMenu`, and
   * the collapsed buttons always open on a press.
   */
  contentMenuOnLongPress?: boolean;
  hidePersonalFilter?: boolean;
  /** Folds the workspaces into one button with a menu; wins over `items`. */
  collapseWorkspaces?: boolean;
};

/** The icon bar at the foot of the list screens. */
export function WorkspaceBottomNavigation(props: Props) {
  const { actions = [], contentFilters = [], activeContentFilter = 'all', onContentFilterPress } = props;
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const menus = useMenus();
  const home = useHomeButton();
  const workspaces = useWorkspaceEntries(props.hidePersonalFilter ?? false);
  const hasContentMenu = contentFilters.length > 0;

  // Used only when the workspaces are collapsed. For the filter "all", `selectedLabel` is
  // undefined, so the general name is read out instead.
  const workspaceButton: BarEntry = {
    key: '__workspace',
    icon: workspaces.selectedType === 'personal' ? 'person-outline' : 'layers-outline',
    active: workspaces.selectedType !== 'all',
    accessibilityLabel: workspaces.selectedLabel ?? t('workspaceProjects.nav.workspace'),
    accessibilityHint: t('workspaceProjects.accessibility.workspaceHint'),
    onPress: menus.open.workspace,
  };
  const contentButton: BarEntry = {
    key: '__content',
    icon: 'grid-outline',
    active: true,
    accessibilityLabel: t('workspaceProjects.nav.all'),
    accessibilityHint: t('workspaceProjects.accessibility.contentFilters'),
    expanded: menus.shown === 'content',
    onPress: menus.open.content,
  };
  // The spread comes first, so that the two defaults below replace the optional fields of an
  // action.
  const trailing: BarEntry[] = actions.map((action) => ({
    ...action,
    active: action.active ?? false,
    accessibilityLabel: action.accessibilityLabel ?? action.label,
  }));
  if (props.onCreatePress) {
    trailing.push({
      key: '__create',
      icon: 'add',
      active: false,
      accessibilityLabel: t('workspaceProjects.accessibility.create'),
      onPress: props.onCreatePress,
    });
  }

  // Without content filters the tabs get no opener, so that no press can open an empty menu.
  const menuOpener = hasContentMenu ? menus.open.content : undefined;
  const middle = (): BarEntry[] => {
    if (props.collapseWorkspaces) {
      if (!hasContentMenu) return [workspaceButton];
      // Two middle buttons plus exactly one other make three. With home alone the order is home,
      // content, workspace; with home and create the sum is 2, and it becomes home, workspace,
      // content, create.
      const isBarOfThree = (home ? 1 : 0) + trailing.length === 1;
      return isBarOfThree ? [contentButton, workspaceButton] : [workspaceButton, contentButton];
    }
    if (props.items) {
      return props.items.map((item) => itemTab(item, props.activeKey, props.onItemPress, menuOpener));
    }
    return workspaces.entries.map((entry) =>
      workspaceTab(entry, {
        active: entry.key === workspaces.selectedKey,
        label: t('workspaceProjects.accessibility.workspaceFilter', { label: entry.label }),
        // `workspaceTab` calls this only while the tab isn't active, so pressing the selected
        // workspace doesn't select it again.
        select: () => workspaces.select(entry.filter),
        onContentFilterPress,
        openContentMenu: menuOpener,
        onLongPressOnly: props.contentMenuOnLongPress ?? false,
      }),
    );
  };

  // The keys of all parts end up in one list and must differ, so a screen's own tabs and actions
  // must not use `__home`, `__workspace`, `__content` or `__create`.
  const buttons = [...(home ? [home] : []), ...middle(), ...trailing];
  // Counts every button, not just the tabs: home, four tabs and a create button make 6, which sets
  // `compact`; from 8 on `scrolls` is set too.
  const layout = barLayout(buttons.length, width);
  return (
    <>
      <BarFrame layout={layout}>
        {buttons.map((entry) => (
          <BarButton key={entry.key} entry={entry} layout={layout} />
        ))}
      </BarFrame>
      <FloatingMenu
        visible={menus.shown === 'workspace'}
        left={menus.left.workspace}
        bottom={layout.menuBottom}
        width={MENU_WIDTH.workspace}
        rowWidth={158}
        ticksSelected
        closeLabel={t('sidebar.closeMenu')}
        onClose={menus.close}
        rows={workspaces.entries.map(({ filter, ...entry }) => {
          const selected = entry.key === workspaces.selectedKey;
          // The row of the current workspace does nothing when pressed. `filter` is taken out of
          // the entry above, so it isn't passed on to the menu row.
          return { ...entry, selected, onPress: () => !selected && workspaces.select(filter) };
        })}
      />
      <FloatingMenu
        visible={menus.shown === 'content'}
        left={menus.left.content}
        bottom={layout.menuBottom}
        width={MENU_WIDTH.content}
        rowWidth={150}
        closeLabel={t('workspaceProjects.accessibility.closeContentFilters')}
        onClose={menus.close}
        rows={contentFilters.map(({ key, label, icon }) => ({
          key,
          label,
          icon,
          selected: key === activeContentFilter,
          onPress: () => onContentFilterPress?.(key),
        }))}
      />
    </>
  );
}
