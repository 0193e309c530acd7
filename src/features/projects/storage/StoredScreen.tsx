/*
 * Composes the page of the archive or the trash: header, locked projects, grid, bottom bar and
 * search. All state about items lives in the stored object, while this component only holds
 * whether the search is open and a handle to scroll the grid. With nothing selected the header
 * offers the search and the bottom bar is shown; once something is selected the header holds the
 * actions for the selection and the bar disappears. A chosen search result is scrolled into place
 * and then opened just as a press on its card would.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { ResourceItem } from '@/data/resource-item';
import { type TextIn, useTranslation } from '@/i18n';
import { type BottomNavAction, WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import { createStyles, ListHeader, SelectionActions, useSelectedKeys } from '@/shell/card-list';
import { useAccessToken } from '@/ui/hooks/useAccessToken';
import type { IconName } from '@/ui/icons';
import type { SortableCardListHandle } from '@/ui/masonry';
import { LockedContent } from '@/ui/project-lock';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { rowPlaces } from './rules/row-places';
import type { ContentFilter } from './rules/stored-items';
import { useOpenItem } from './StoredCard';
import { StoredGrid } from './StoredGrid';
import { StoredSearch } from './StoredSearch';
import type { StoredTexts } from './texts';
import type { StoredActions } from './useStoredActions';
import type { StoredItems } from './useStoredItems';

/**
 * The labels are only the ends of translation keys: nav.all is looked up as
 * workspaceProjects.nav.all. The task entry is left out in the trash, whose items are projects,
 * notes and checklists.
 */
const FILTERS: { key: ContentFilter; icon: IconName; label: TextIn<'workspaceProjects'> }[] = [
  { key: 'all', icon: 'grid-outline', label: 'nav.all' },
  { key: 'project', icon: 'folder-outline', label: 'filters.projects' },
  { key: 'task', icon: 'git-branch-outline', label: 'filters.tasks' },
  { key: 'checklist', icon: 'checkbox-outline', label: 'filters.checklists' },
  { key: 'note', icon: 'document-text-outline', label: 'filters.notes' },
];

type Props = {
  stored: StoredItems;
  actions: StoredActions;
  texts: StoredTexts;
  searchLabel: string;
  /** Shown beside the search in the bottom bar. */
  barAction: BottomNavAction;
};

/** The page that the archive and the trash share. */
export function StoredScreen({ stored, actions, texts, searchLabel, barAction }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [isSearching, setIsSearching] = useState(false);
  const grid = useRef<SortableCardListHandle>(null);
  // The grid and its cards take null for a missing token, not undefined.
  const token = useAccessToken() ?? null;
  const openItem = useOpenItem(stored);
  const { selection, bulk, place, shown } = stored;
  // Subscribed through the hook, so the header and the bottom bar change as soon as the selection
  // does.
  const count = useSelectedKeys(selection).size;
  const openSearch = () => setIsSearching(true);

  // Scrolls to the item first: the menu of a task opens on its card.
  const handleSearchResult = (item: ResourceItem) => {
    // Two cards share a row, so the item at index 4 is in row 2. If the two rows above each hold a
    // project, its offset is 2 × (180 + 12) = 384. The search gets the same shown array, which
    // lets indexOf find the item by identity.
    const row = rowPlaces(shown)[Math.floor(shown.indexOf(item) / 2)];
    // An item that is no longer shown has index -1 and thus no row, and the grid goes to the top.
    // The jump is not animated, so the card's place is reached at once.
    grid.current?.scrollToOffset({ offset: row?.offset ?? 0, animated: false });
    openItem(item);
  };
  const styles = createStyles(colors);
  return (
    <View style={styles.container}>
      <ListHeader title={texts.title} count={count} onBeforeSidebar={() => stored.setOpenMenuKey('')}>
        {count === 0 ? (
          <HeaderButton
            icon="search-outline"
            label={texts.openSearch}
            onPress={openSearch}
            style={styles.bulkActionButton}
          />
        ) : (
          <SelectionActions
            disabled={bulk.isBusy}
            actions={[
              {
                key: 'restore',
                icon: 'arrow-undo-outline',
                color: colors.success,
                label: texts.selection.restore,
                onPress: actions.restoreSelected,
              },
              {
                key: 'remove',
                icon: place === 'trash' ? 'trash' : 'trash-outline',
                color: colors.danger,
                label: texts.selection.remove,
                onPress: actions.removeSelected,
              },
              {
                key: 'close',
                icon: 'close',
                color: colors.text,
                label: texts.selection.close,
                onPress: selection.clear,
              },
            ]}
          />
        )}
      </ListHeader>
      <LockedContent projectIds={stored.projectIds} />
      <StoredGrid ref={grid} stored={stored} actions={actions} texts={texts} token={token} />
      {count === 0 && (
        <WorkspaceBottomNavigation
          collapseWorkspaces
          contentMenuOnLongPress
          contentFilters={FILTERS.filter(({ key }) => place === 'archive' || key !== 'task').map(
            (filter) => ({
              ...filter,
              label: t(`workspaceProjects.${filter.label}`),
            }),
          )}
          activeContentFilter={stored.filter}
          onContentFilterPress={(key) => stored.showType(key as ContentFilter)}
          actions={[
            {
              key: 'search',
              icon: 'search-outline',
              label: searchLabel,
              active: isSearching,
              onPress: openSearch,
            },
            barAction,
          ]}
        />
      )}
      <StoredSearch
        isOpen={isSearching}
        items={shown}
        texts={texts}
        onClose={() => setIsSearching(false)}
        onSelect={handleSearchResult}
      />
    </View>
  );
}
