import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { OwnershipNotice, useIsSelecting, useNotice } from '@/shell/card-list';
import { useSelectAllWorkspaces } from '@/shell/useSelectAllWorkspaces';
import { WorkspacePageContext } from '@/ui/card-appearance';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import type { SortableCardListHandle } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { CardGridSkeleton } from '@/ui/widgets';
import { useCreateProject } from '../create-card';
import { useBulkActions } from './actions/useBulkActions';
import { useCardActions } from './actions/useCardActions';
import { CreateMenu } from './CreateMenu';
import { HubGrid } from './grid/HubGrid';
import { HubContext, useHubScreen } from './HubContext';
import { HubHeader } from './HubHeader';
import { HubSearch } from './HubSearch';
import { HubSharing } from './HubSharing';
import { NewItemPlace } from './NewItemPlace';
import { ProjectsBottomNavigation } from './navigation/ProjectsBottomNavigation';
import { cardKey, hubCounts, orderedCards, UNORDERED, workspaceCounts } from './rules/views';
import { createHubScreen } from './store/hub-screen';
import { useHubContent } from './store/useHubContent';
import { useHubOrder } from './store/useHubOrder';
import { useRouteRequests } from './useRouteRequests';

/** The content hub of one workspace, or of everything. */
export function HubPage({ workspaceId }: { workspaceId: string }) {
  const router = useRouter();
  const selectAllWorkspaces = useSelectAllWorkspaces();
  const { colors } = useAppTheme();
  const isWide = useWindowDimensions().width >= 600;
  const grid = useRef<SortableCardListHandle>(null);
  const [screen] = useState(createHubScreen);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [notice, showNotice] = useNotice();
  const { data, content, isLoading, load } = useHubContent(workspaceId);
  const { order, moveAmong, togglePin } = useHubOrder(data);
  const token = useAccessToken() ?? null;
  useRouteRequests(screen);

  const users = data?.users ?? [];
  const currentUser = data?.currentUser ?? null;
  const bulk = useBulkActions(screen.selection, load);
  const actions = useCardActions({
    screen,
    users,
    currentUser,
    isSelectionHeld: bulk.isBusyNow,
    showNotice,
    togglePin,
    reload: load,
  });
  const createProject = useCreateProject(() => screen.tidy());
  const view = useHubScreen(screen, (state) => state.view);
  const isNaming = useHubScreen(screen, (state) => state.newProjectIn !== null);
  const isSelecting = useIsSelecting(screen.selection);

  const cards = orderedCards(content, view, order ?? UNORDERED);
  const counts = hubCounts(content);
  const isWaiting = !order || (isLoading && counts.all === 0 && !isNaming);
  const selectedItems = () => cards.filter((item) => screen.selection.get().has(cardKey(item)));
  const scrollToTop = () =>
    requestAnimationFrame(() => grid.current?.scrollToOffset({ offset: 0, animated: true }));

  const refresh = async () => {
    setIsRefreshing(true);
    await load();
    setIsRefreshing(false);
  };

  const openMessages = async () => {
    if (!workspaceId) await selectAllWorkspaces();
    router.push({ pathname: '/messages', params: workspaceId ? { workspaceId } : {} });
  };

  const hub = {
    workspaceId,
    content,
    users,
    currentUser,
    token,
    order: order ?? UNORDERED,
    screen,
    actions,
  };
  return (
    <HubContext value={hub}>
      <WorkspacePageContext value={workspaceId}>
        <View style={[styles.page, { backgroundColor: colors.bg }]}>
          <HubHeader
            isBusy={bulk.isBusy}
            onAssign={() => actions.shareAll(selectedItems())}
            onArchive={() => bulk.archive(selectedItems())}
            onTrash={() => bulk.trash(selectedItems())}
          />
          {isWaiting ? (
            <CardGridSkeleton />
          ) : (
            <HubGrid
              ref={grid}
              cards={cards}
              hasFailed={!data}
              isRefreshing={isRefreshing}
              onRefresh={() => void refresh()}
              onMove={(dragged, target) => moveAmong(cards, dragged, target)}
              onCreate={(name) => createProject(name, screen.get().newProjectIn ?? '')}
            />
          )}
          <OwnershipNotice text={notice} above={isWide ? 112 : 58} />
          {!isSelecting && (
            <ProjectsBottomNavigation
              viewMode={view}
              counts={{ ...counts, messages: new Set(data?.unreadConversations).size }}
              workspaceCounts={workspaceCounts(content)}
              keepWorkspaceScope={workspaceId !== ''}
              onViewModeChange={screen.showView}
              onMessagesPress={() => void openMessages()}
              onCreatePress={screen.toggleCreateMenu}
              onSearchPress={screen.openSearch}
            />
          )}
        </View>
        <CreateMenu />
        <NewItemPlace onNameProject={scrollToTop} />
        <HubSearch />
        <HubSharing cards={cards} reload={load} />
      </WorkspacePageContext>
    </HubContext>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
