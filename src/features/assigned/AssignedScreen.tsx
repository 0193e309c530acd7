import { useState } from 'react';
import { ActivityIndicator, FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AssignedItem } from '@/data/api';
import { projectIdsOf, type ResourceItem } from '@/data/resource-item';
import { linkedPreviewsByProject } from '@/data/tasks';
import { CardShareSheet } from '@/features/sharing';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import { PageHeader } from '@/shell/PageHeader';
import { ProjectSearch } from '@/shell/project-search';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { userErrorMessage } from '@/ui/feedback';
import { useRequestPin } from '@/ui/project-lock';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { AssignedCard } from './AssignedCard';
import { AssignedChecklistItemsSection } from './checklist-items/AssignedChecklistItemsSection';
import { useMyChecklistItems } from './checklist-items/useMyChecklistItems';
import type { AssignedType } from './rules/from-cache';
import { keyOf } from './rules/item';
import { useAssignedActions } from './useAssignedActions';
import { useAssignedSearch } from './useAssignedSearch';
import { useAssignments } from './useAssignments';

/** The work that others share with the user, or have given them to do. */
export function AssignedScreen() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const list = useAssignments();
  const actions = useAssignedActions(list.dropped);
  const search = useAssignedSearch(list.items);
  const [sharing, setSharing] = useState<ResourceItem | null>(null);
  const requestPin = useRequestPin();
  const share = async (assigned: AssignedItem) => {
    const item = { ...assigned, resourceType: assigned.type } as ResourceItem;
    if (await requestPin(projectIdsOf([item]))) setSharing(item);
  };
  const { items, type, data, people, token, progress, failure } = list;
  const entries = useMyChecklistItems(type === 'all' || type === 'checklist', list.workspaceId);
  const linked = linkedPreviewsByProject(data?.notes, data?.checklists);
  const emptyText = failure
    ? userErrorMessage(failure, t('assignedPage.errors.load'))
    : t('assignedPage.empty');

  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <PageHeader
        title={t('assignedPage.title')}
        titleStyle={styles.title}
        height={58}
        style={styles.header}
      />
      {progress === 'loading' && items.length === 0 ? (
        <CardGridSkeleton />
      ) : (
        <FlatList
          data={items}
          numColumns={2}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => (
                <AssignedCard
                  item={item}
                  data={data}
                  linked={linked}
                  people={people}
                  token={token}
                  onPress={() => actions.openAssignedItem({ type: item.type, id: item._id })}
                  onAssign={() => void share(item)}
                  onDelete={() => actions.askToDelete(item)}
                />
              )}
            />
          )}
          ListHeaderComponent={<AssignedChecklistItemsSection entries={entries} />}
          ListEmptyComponent={entries.length > 0 && !failure ? undefined : <EmptyState text={emptyText} />}
          ListFooterComponent={
            <View style={styles.footer}>
              {progress === 'loadingMore' && <ActivityIndicator color={colors.primary} />}
            </View>
          }
          refreshControl={<RefreshControl refreshing={progress === 'refreshing'} onRefresh={list.refresh} />}
          onEndReached={list.loadMore}
          onEndReachedThreshold={0.35}
          columnWrapperStyle={styles.columns}
          contentContainerStyle={[styles.cards, { paddingBottom: bottom + 96 }]}
        />
      )}
      <WorkspaceBottomNavigation
        collapseWorkspaces
        hidePersonalFilter
        contentFilters={[
          { key: 'all', icon: 'grid-outline', label: t('workspaceProjects.nav.all') },
          { key: 'task', icon: 'git-branch-outline', label: t('workspaceProjects.filters.tasks') },
          { key: 'project', icon: 'folder-outline', label: t('workspaceProjects.filters.projects') },
          { key: 'checklist', icon: 'checkbox-outline', label: t('workspaceProjects.filters.checklists') },
          { key: 'note', icon: 'document-text-outline', label: t('workspaceProjects.filters.notes') },
        ]}
        activeContentFilter={type}
        onContentFilterPress={(key) => list.changeTab(key as AssignedType)}
        actions={[
          {
            key: 'refresh',
            icon: 'refresh-outline',
            label: t('assignedPage.actions.refresh'),
            onPress: list.refresh,
          },
          {
            key: 'search',
            icon: 'search-outline',
            label: t('assignedPage.actions.search'),
            active: search.isOpen,
            onPress: search.open,
          },
        ]}
      />
      <CardShareSheet
        item={sharing}
        users={people}
        failureTitle={t('assignedPage.errors.assignFailed')}
        reload={list.reload}
        onClose={() => setSharing(null)}
      />
      <ProjectSearch
        visible={search.isOpen}
        query={search.query}
        results={search.results}
        onChangeQuery={search.setQuery}
        onClose={search.close}
        onSelect={(result) => {
          search.close();
          actions.openAssignedItem(result);
        }}
        placeholder={t('assignedPage.search.placeholder')}
        prompt={t('assignedPage.search.prompt')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { gap: 10, paddingHorizontal: 14, borderBottomWidth: 0 },
  title: { fontFamily: fonts.bold, fontSize: 21, lineHeight: 27 },
  columns: { justifyContent: 'space-between' },
  // Keeps its height while empty. The list loads more whenever its length changes: a spinner that comes and
  // goes would request a failed page again and again.
  footer: { height: 24 },
  cards: { paddingHorizontal: spacing.md, paddingTop: spacing.md },
});
