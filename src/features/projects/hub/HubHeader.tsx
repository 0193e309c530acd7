import { useRouter } from 'expo-router';
import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { createStyles } from '@/shell/list-page-styles';
import { NotificationHeaderButton } from '@/shell/NotificationHeaderButton';
import { SidebarButton } from '@/shell/sidebar';
import { START_PAGES, useStartPage } from '@/shell/start-page';
import { Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import { SelectionActions, useSelectedKeys } from '../selection';
import { CLOSE_SELECTION } from './actions/texts';
import { useHub, useHubScreen } from './HubContext';
import type { HubView } from './rules/views';

type Props = { isBusy: boolean; onArchive: () => void; onTrash: () => void };

/** The page's title with its button; during a selection their number with what can be done. */
export function HubHeader({ isBusy, onArchive, onTrash }: Props) {
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const { screen } = useHub();
  const count = useSelectedKeys(screen.selection).size;
  const title = useTitle(count);
  const styles = createStyles(colors);
  return (
    <View style={[styles.pageHeaderShell, { paddingTop: top + 6 }]}>
      <View style={styles.pageHeader}>
        <SidebarButton onBeforeOpen={() => screen.tidy()} />
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.7}
          style={styles.pageTitle}
        >
          {title}
        </Text>
        {count === 0 ? (
          <PageButton />
        ) : (
          <SelectionActions
            disabled={isBusy}
            actions={[
              {
                key: 'archive',
                icon: 'archive-outline',
                color: colors.text,
                label: 'Seçilenleri arşivle',
                onPress: onArchive,
              },
              {
                key: 'trash',
                icon: 'trash-outline',
                color: colors.danger,
                label: 'Seçilenleri çöp kutusuna taşı',
                onPress: onTrash,
              },
              {
                key: 'close',
                icon: 'close',
                color: colors.text,
                label: CLOSE_SELECTION,
                onPress: screen.selection.clear,
              },
            ]}
          />
        )}
      </View>
    </View>
  );
}

const VIEW_TITLES: Record<Exclude<HubView, 'all'>, string> = {
  active: 'projectNotes',
  notes: 'notes',
  checklists: 'checklists',
  assigned: 'assigned',
};

function useTitle(selected: number): string {
  const { t } = useTranslation();
  const { screen, workspaceId } = useHub();
  const { workspaces } = useWorkspace();
  const view = useHubScreen(screen, (state) => state.view);
  const startPage = useStartPage().page;
  if (selected > 0) {
    const title = view === 'all' ? '' : t(`workspaceProjects.titles.${VIEW_TITLES[view]}`);
    return title ? `${selected} · ${title}` : String(selected);
  }
  if (!workspaceId) return t(startPage === START_PAGES.ALL_NOTES ? 'sidebar.home' : 'sidebar.general');
  const workspace = workspaces.find(({ _id }) => String(_id) === workspaceId);
  const isPersonal = workspace ? workspace.type === 'personal' : workspaceId === 'personal';
  return isPersonal ? t('workspaceProjects.nav.personal') : (workspace?.name ?? '');
}

function PageButton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { screen, workspaceId } = useHub();
  const { workspaces } = useWorkspace();
  const isAll = useHubScreen(screen, ({ view }) => view === 'all');
  const styles = createStyles(colors);
  if (!workspaceId) {
    if (!isAll) return <View style={styles.menuButton} />;
    return <NotificationHeaderButton iconColor={colors.text} badgeColor={colors.danger} />;
  }
  const isPersonal = workspaces.some(({ _id, type }) => String(_id) === workspaceId && type === 'personal');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('workspaceProjects.accessibility.settings')}
      hitSlop={6}
      onPress={() => router.push(isPersonal ? '/profile' : `/workspaces/${workspaceId}/settings`)}
      style={({ pressed }) => [styles.menuButton, pressed && { opacity: 0.6 }]}
    >
      <Ionicons name="settings-outline" size={HEADER_ICON_SIZE} color={colors.text} />
    </Pressable>
  );
}
