/*
 * Puts together the hub's bottom bar: the home button if there is one, then the buttons chosen by
 * key, then the create button. The hub's own buttons come from a table in this component, and a
 * key that the table lacks becomes a button for another page. One state names the open menu, so
 * the workspace and content menus can't both show. The workspace menu is placed by measuring its
 * button, while the content menu has a computed place.
 */
import { createRef, useState } from 'react';
import { type HostInstance, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextIn, useTranslation } from '@/i18n';
import { BOTTOM_BAR_PAGES, BOTTOM_BAR_SCREENS, useBottomBarItems } from '@/shell/bottom-bar';
import { BarButton, type BarEntry, BarFrame, FloatingMenu, useHomeButton } from '@/shell/bottom-navigation';
import { measureAnchor } from '@/ui/anchor';
import type { IconName } from '@/ui/icons';
import { hapticFeedback } from '@/ui/widgets';
import type { HubView } from '../rules/views';
import { badge, labelled } from './badge';
import { contentMenuLeft, hubBarLayout, MENU_WIDTH, workspaceMenuPlace } from './layout';
import { usePageButtons } from './usePageButtons';
import { useWorkspaceButton } from './useWorkspaceButton';

type Props = {
  viewMode: HubView;
  counts: { all?: number; messages?: number; assigned?: number };
  /** The number of items by workspace id; "personal" counts those without a workspace. */
  workspaceCounts: Readonly<Record<string, number>>;
  onViewModeChange: (view: HubView) => void;
  onMessagesPress: () => void;
  onCreatePress: () => void;
  onSearchPress: () => void;
  /** Set on a workspace's own page, where the bar ignores the user's choice of buttons. */
  keepWorkspaceScope?: boolean;
};

/**
 * The rows of the content menu. `key` is the view that a row switches to and `label` its
 * translation key; they differ for projects, whose view is called 'active'.
 */
const CONTENT_TYPES: { key: HubView; label: TextIn<'workspaceProjects.filters'>; icon: IconName }[] = [
  { key: 'active', label: 'projects', icon: 'folder-outline' },
  { key: 'checklists', label: 'checklists', icon: 'checkbox-outline' },
  { key: 'notes', label: 'notes', icon: 'document-text-outline' },
];

/** The bar of the content hub: its views, the way to workspaces and pages, search and creating. */
export function ProjectsBottomNavigation(props: Props) {
  const { viewMode, counts, onViewModeChange, keepWorkspaceScope = false } = props;
  const { t } = useTranslation();
  const window = useWindowDimensions();
  const { bottom: inset } = useSafeAreaInsets();
  const { items } = useBottomBarItems(BOTTOM_BAR_SCREENS.ALL_NOTES);
  const home = useHomeButton();
  const pageButton = usePageButtons();
  const layout = hubBarLayout(window.width);
  // The names are the keys of MENU_WIDTH, so a new menu also needs a width there.
  const [openMenu, setOpenMenu] = useState<keyof typeof MENU_WIDTH | null>(null);
  const closeMenu = () => setOpenMenu(null);
  // Created once by the initialiser, so that the button and the measuring share the same ref in
  // all renders.
  const [workspaceAnchor] = useState(() => createRef<HostInstance>());
  // The menu's place, computed from where the button usually is until the button has been measured.
  const [workspacePlace, setWorkspacePlace] = useState(() =>
    workspaceMenuPlace({ x: window.width / 4 - 75, y: window.height }, window, layout.menuBottom + inset),
  );
  // Measures at each opening, because the button moves with the window's width and the user's
  // choice of buttons. The menu is shown only after that. If the measuring gives nothing, it opens
  // at the last known place.
  const openWorkspaceMenu = async () => {
    const button = await measureAnchor(workspaceAnchor.current);
    // Places are reckoned from the window's bottom edge, so the inset is added to the bar's height
    // here and taken off again when the menu is rendered. With a `menuBottom` of 76 and an inset
    // of 34, the lowest place is 110, and the menu gets 76, in line with the content menu.
    if (button) setWorkspacePlace(workspaceMenuPlace(button, window, layout.menuBottom + inset));
    setOpenMenu('workspace');
  };
  // Receives the bar's own props along with the opener, and decides by the number of workspaces
  // whether the menu is needed.
  const workspace = useWorkspaceButton({ ...props, openWorkspaceMenu });

  // Fills in what the three view buttons share. The key is at once the view, the name of the count
  // and the end of the translation key. A count of 3 gives a badge and a label ending in ', 3',
  // while 0 or a missing count gives neither.
  const tab = (
    key: 'all' | 'messages' | 'assigned',
    icon: 'grid' | 'chatbubbles' | 'people',
    onPress: () => void,
  ): BarEntry => ({
    key,
    icon: `${icon}-outline`,
    activeIcon: icon,
    active: viewMode === key,
    badgeCount: badge(counts[key]),
    accessibilityLabel: labelled(t(`workspaceProjects.nav.${key}`), counts[key]),
    onPress: () => {
      hapticFeedback.selection();
      onPress();
    },
  });
  // Partial, so that looking up a key that belongs to another page gives undefined and the bar
  // falls back to `pageButton`.
  const buttons: Partial<Record<string, BarEntry>> = {
    workspace: { ...workspace.button, anchor: workspaceAnchor },
    messages: tab('messages', 'chatbubbles', props.onMessagesPress),
    assigned: tab('assigned', 'people', () => onViewModeChange('assigned')),
    search: {
      key: 'search',
      icon: 'search-outline',
      active: false,
      accessibilityLabel: t('workspaceProjects.nav.search'),
      onPress: () => {
        hapticFeedback.light();
        props.onSearchPress();
      },
    },
    all: {
      ...tab('all', 'grid', () => {
        onViewModeChange('all');
        // Toggles from the latest state: the first press shows the view with its menu, and a
        // second one closes the menu but keeps the view.
        setOpenMenu((open) => (open === 'content' ? null : 'content'));
      }),
      accessibilityHint: t('workspaceProjects.accessibility.contentFilters'),
      expanded: openMenu === 'content',
    },
  };
  // Added after the chosen buttons are filtered, so it shows whatever the user has picked.
  const create: BarEntry = {
    key: '__create',
    icon: 'add',
    active: false,
    accessibilityLabel: t('workspaceProjects.accessibility.create'),
    onPress: () => {
      hapticFeedback.medium();
      props.onCreatePress();
    },
  };

  // A workspace's page has three fixed buttons. With home before them and create after them, 'all'
  // is the third of five, and its menu is centred to match. Elsewhere 'all' leads the user's items
  // and its menu opens near the left edge.
  const keys = keepWorkspaceScope ? (['messages', 'all', 'search'] as const) : (['all', ...items] as const);
  // Drops keys that BOTTOM_BAR_PAGES doesn't know, which `pageButton` relies on, since it takes
  // the icon and label from that record.
  const known = keys.filter((key) => key in BOTTOM_BAR_PAGES).map((key) => buttons[key] ?? pageButton(key));
  // Stays empty if there is no home button, and the bar then starts with the chosen ones. The
  // touch position is passed on because the original handler expects it.
  const goHome = home && {
    ...home,
    onPress: (touchX: number) => {
      hapticFeedback.selection();
      home.onPress(touchX);
    },
  };
  const entries = [...(goHome ? [goHome] : []), ...known, create];
  return (
    <>
      <BarFrame layout={layout}>
        {entries.map((entry) => (
          <BarButton key={entry.key} entry={entry} layout={layout} />
        ))}
      </BarFrame>
      <FloatingMenu
        visible={openMenu === 'workspace'}
        left={workspacePlace.left}
        bottom={workspacePlace.bottom - inset}
        width={MENU_WIDTH.workspace}
        maxHeight={310}
        rowWidth={150}
        ticksSelected
        closeLabel="Workspace menüsünü kapat"
        onClose={closeMenu}
        rows={workspace.rows}
      />
      <FloatingMenu
        visible={openMenu === 'content'}
        left={contentMenuLeft(window.width, keepWorkspaceScope)}
        bottom={layout.menuBottom}
        width={MENU_WIDTH.content}
        rowWidth={160}
        closeLabel={t('workspaceProjects.accessibility.closeContentFilters')}
        onClose={closeMenu}
        rows={CONTENT_TYPES.map(({ key, label, icon }) => ({
          key,
          icon,
          label: t(`workspaceProjects.filters.${label}`),
          selected: key === viewMode,
          onPress: () => onViewModeChange(key),
        }))}
      />
    </>
  );
}
