import { useRouter } from 'expo-router';
import { View } from 'react-native';
import { type TextIn, useTranslation } from '@/i18n';
import { createStyles, ListHeader, SelectionActions, useSelectedKeys } from '@/shell/card-list';
import { NotificationHeaderButton } from '@/shell/NotificationHeaderButton';
import { START_PAGES, useStartPage } from '@/shell/start-page';
import { useWorkspaceCardAppearance } from '@/ui/card-appearance';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { useWorkspace } from '@/ui/workspace';
import { CLOSE_SELECTION } from './actions/texts';
import { useHub, useHubScreen } from './HubContext';
import { isPersonalPage } from './rules/scope';
import type { HubView } from './rules/views';

type Props = { isBusy: boolean; onAssign: () => void; onArchive: () => void; onTrash: () => void };

/** The page's title and button; during a selection the number of selected cards and the bulk actions. */
export function HubHeader({ isBusy, onAssign, onArchive, onTrash }: Props) {
  const { colors } = useAppTheme();
  const { screen, workspaceId } = useHub();
  // Always null: `HubPage` is this workspace's own page, where neither header nor cards are decorated.
  const { cardAppearance } = useWorkspaceCardAppearance(workspaceId);
  const count = useSelectedKeys(screen.selection).size;
  const title = useTitle(count > 0);
  return (
    <ListHeader title={title} count={count} appearance={cardAppearance} onBeforeSidebar={() => screen.tidy()}>
      {count === 0 ? (
        <PageButton />
      ) : (
        <SelectionActions
          disabled={isBusy}
          actions={[
            {
              key: 'assign',
              icon: 'person-add-outline',
              color: colors.primary,
              label: 'Seçilenlere kişi ata',
              onPress: onAssign,
            },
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
    </ListHeader>
  );
}

const VIEW_TITLES: Record<Exclude<HubView, 'all'>, TextIn<'workspaceProjects.titles'>> = {
  active: 'projectNotes',
  notes: 'notes',
  checklists: 'checklists',
  assigned: 'assigned',
};

function useTitle(isSelecting: boolean): string {
  const { t } = useTranslation();
  const { screen, workspaceId } = useHub();
  const { workspaces } = useWorkspace();
  const view = useHubScreen(screen, (state) => state.view);
  const startPage = useStartPage().page;
  if (isSelecting) return view === 'all' ? '' : t(`workspaceProjects.titles.${VIEW_TITLES[view]}`);
  if (!workspaceId) return t(startPage === START_PAGES.ALL_NOTES ? 'sidebar.home' : 'sidebar.general');
  if (isPersonalPage(workspaceId, workspaces)) return t('workspaceProjects.nav.personal');
  return workspaces.find(({ _id }) => String(_id) === workspaceId)?.name ?? '';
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
  const isPersonal = isPersonalPage(workspaceId, workspaces);
  return (
    <HeaderButton
      icon="settings-outline"
      label={t('workspaceProjects.accessibility.settings')}
      style={styles.menuButton}
      onPress={() => router.push(isPersonal ? '/profile' : `/workspaces/${workspaceId}/settings`)}
    />
  );
}
