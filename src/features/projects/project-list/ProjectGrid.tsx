import type { Ref } from 'react';
import { RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Project } from '@/data/records';
import { linkedPreviewsByProject } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import {
  ClosingCell,
  ClosingFooter,
  createStyles,
  type Selection,
  useIsSelecting,
  withClosingCell,
} from '@/shell/card-list';
import { SortableCardList, type SortableCardListHandle } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { type CREATE_CELL, ProjectCreateCard, withCreateCell } from '../create-card';
import { ListedProject } from './ListedProject';
import type { Scope } from './rules/scopes';
import type { ProjectChanges } from './useProjectChanges';
import type { ProjectList } from './useProjectList';

type ProjectCell = Project & { resourceType?: undefined };
type Cell = ReturnType<typeof withClosingCell<ProjectCell | typeof CREATE_CELL>>[number];

type Props = {
  ref: Ref<SortableCardListHandle>;
  scope: Scope;
  list: ProjectList;
  changes: ProjectChanges;
  selection: Selection;
  onPress: (project: Project) => void;
  onHold: (project: Project) => void;
  /** A new project is getting its name. */
  isNaming: boolean;
  onCreate: (name: string) => Promise<unknown>;
  onCancelCreate: () => void;
};

export function ProjectGrid({ ref, isNaming, onCreate, onCancelCreate, ...card }: Props) {
  const { scope, list, selection, onHold } = card;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const isSelecting = useIsSelecting(selection);
  const styles = createStyles(colors);
  const linked = linkedPreviewsByProject(list.data?.notes ?? [], list.data?.checklists ?? []);
  const closing = {
    label: t('projectNotesPage.accessibility.closeSelection'),
    onPress: selection.clear,
  };

  if (list.isWaiting && !isNaming) return <CardGridSkeleton />;
  const renderCell = ({ item }: { item: Cell }) => {
    if (item.resourceType === 'selection-dismiss') return <ClosingCell {...closing} />;
    if (item.resourceType === 'project-create') {
      return <ProjectCreateCard visible onSubmit={onCreate} onCancel={onCancelCreate} />;
    }
    return <ListedProject {...card} project={item} linked={linked} />;
  };
  return (
    <SortableCardList<Cell>
      // Each list begins at its top.
      key={scope}
      ref={ref}
      data={withClosingCell(withCreateCell(list.projects as ProjectCell[], isNaming), isSelecting)}
      keyExtractor={({ _id }) => String(_id)}
      renderItem={renderCell}
      numColumns={2}
      columnWrapperStyle={styles.columnWrapper}
      style={styles.list}
      contentContainerStyle={[styles.listContent, { flexGrow: 1, paddingBottom: 172 + insets.bottom }]}
      sortable={scope === 'active' && !isNaming}
      dragEnabled={!isSelecting}
      onHold={(cell) => onHold(cell as Project)}
      onMove={(moved, target) => list.move(moved as Project, target as Project)}
      refreshControl={
        <RefreshControl
          refreshing={list.isRefreshing}
          onRefresh={() => void list.refresh()}
          tintColor={colors.primary}
        />
      }
      keyboardShouldPersistTaps="handled"
      ListEmptyComponent={
        <EmptyState text={t(list.data ? `projectNotesPage.empty.${scope}` : 'home.errors.load')} />
      }
      ListFooterComponent={isSelecting ? <ClosingFooter {...closing} /> : undefined}
      ListFooterComponentStyle={{ flexGrow: 1 }}
    />
  );
}
