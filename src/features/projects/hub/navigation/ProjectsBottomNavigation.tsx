import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useTranslation } from '@/i18n';
import { BOTTOM_BAR_PAGES, BOTTOM_BAR_SCREENS, useBottomBarItems } from '@/shell/bottom-bar';
import {
  BarButton,
  type BarEntry,
  BarFrame,
  barLayout,
  FloatingMenu,
  menuLeft,
  useHomeButton,
} from '@/shell/bottom-navigation';
import type { IconName } from '@/ui/icons';
import { hapticFeedback } from '@/ui/widgets';
import type { HubView } from '../rules/views';
import { badge, labelled } from './badge';
import { usePageButtons } from './usePageButtons';
import { useWorkspaceButton } from './useWorkspaceButton';

type Props = {
  viewMode: HubView;
  counts: { all?: number; messages?: number; assigned?: number };
  /** By workspace id; "personal" for what has none. */
  workspaceCounts: Readonly<Record<string, number>>;
  onViewModeChange: (view: HubView) => void;
  onMessagesPress: () => void;
  onCreatePress: () => void;
  onSearchPress: () => void;
  /** On a workspace's own page the buttons are fixed. */
  keepWorkspaceScope?: boolean;
};

const CONTENT_TYPES: { key: HubView; label: string; icon: IconName }[] = [
  { key: 'active', label: 'projects', icon: 'folder-outline' },
  { key: 'checklists', label: 'checklists', icon: 'checkbox-outline' },
  { key: 'notes', label: 'notes', icon: 'document-text-outline' },
];

const MENU_WIDTH = { workspace: 204, content: 204 };
type Menu = { name: keyof typeof MENU_WIDTH | null; left: number };

/** The bar of the content hub: its views, the way to workspaces and pages, search and creating. */
export function ProjectsBottomNavigation(props: Props) {
  const { viewMode, counts, onViewModeChange, keepWorkspaceScope = false } = props;
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { items } = useBottomBarItems(BOTTOM_BAR_SCREENS.ALL_NOTES);
  const home = useHomeButton();
  const pageButton = usePageButtons();
  // The place is kept while the menu fades out.
  const [menu, setMenu] = useState<Menu>({ name: null, left: 0 });
  const opener = (name: keyof typeof MENU_WIDTH) => (touchX: number) =>
    setMenu({ name, left: menuLeft(touchX, MENU_WIDTH[name], width) });
  const closeMenu = () => setMenu(({ left }) => ({ name: null, left }));
  const workspace = useWorkspaceButton({ ...props, openWorkspaceMenu: opener('workspace') });

  const tab = (
    key: 'all' | 'messages' | 'assigned',
    icon: 'grid' | 'chatbubbles' | 'people',
    onPress: BarEntry['onPress'],
  ): BarEntry => ({
    key,
    icon: `${icon}-outline`,
    activeIcon: icon,
    active: viewMode === key,
    badgeCount: badge(counts[key]),
    accessibilityLabel: labelled(t(`workspaceProjects.nav.${key}`), counts[key]),
    onPress: (touchX) => {
      hapticFeedback.selection();
      onPress(touchX);
    },
  });
  const buttons: Partial<Record<string, BarEntry>> = {
    workspace: workspace.button,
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
      ...tab('all', 'grid', (touchX) => {
        onViewModeChange('all');
        opener('content')(touchX);
      }),
      accessibilityHint: t('workspaceProjects.accessibility.contentFilters'),
      expanded: menu.name === 'content',
    },
  };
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

  const keys = keepWorkspaceScope ? (['messages', 'all', 'search'] as const) : (['all', ...items] as const);
  const known = keys.filter((key) => key in BOTTOM_BAR_PAGES).map((key) => buttons[key] ?? pageButton(key));
  const entries = [...(home ? [home] : []), ...known, create];
  const layout = barLayout(entries.length, width);
  const menuLook = { left: menu.left, bottom: layout.isWide ? 92 : 76, onClose: closeMenu };
  return (
    <>
      <BarFrame layout={layout}>
        {entries.map((entry) => (
          <BarButton key={entry.key} entry={entry} layout={layout} />
        ))}
      </BarFrame>
      <FloatingMenu
        {...menuLook}
        visible={menu.name === 'workspace'}
        width={MENU_WIDTH.workspace}
        rowWidth={196}
        ticksSelected
        closeLabel="Workspace menüsünü kapat"
        rows={workspace.rows}
      />
      <FloatingMenu
        {...menuLook}
        visible={menu.name === 'content'}
        width={MENU_WIDTH.content}
        rowWidth={196}
        closeLabel={t('workspaceProjects.accessibility.closeContentFilters')}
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
