import { Pressable, RefreshControl, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useStore } from '@/ui/hooks/useStore';
import { RowList } from '@/ui/row-list';
import { EmptyState } from '@/ui/widgets';
import { useTreeDrag } from '../drag/useTreeDrag';
import type { TaskTreeRow } from '../rules/tree-rows';
import { LIST_END } from '../styles';
import { useTaskActions } from '../TaskActionsContext';
import { useIsSelecting, useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { TreeRow } from './TreeRow';
import { useRefresh } from './useRefresh';

const FILLER = 120;

const keyOf = (row: TaskTreeRow) => row.key;
const renderRow = (row: TaskTreeRow) => <TreeRow row={row} />;

/** The project's tasks as one list of rows. */
export function TaskTree({ keyboardHeight }: { keyboardHeight: number }) {
  const { t } = useTranslation();
  const { list, treeRows, isTrash, listEvents } = useTaskScreen();
  const { swipeActionsOf, linkedSwipeActionsFor } = useTaskActions();
  const project = useProject((view) => view.project);
  const styles = useTaskScreenStyles();
  const { bottom } = useSafeAreaInsets();
  const shown = useStore(treeRows);
  const isArmed = useScreen((state) => state.dragArmed);
  const isChecklistMoving = useScreen((state) => state.checklistDragActive);
  const hasDraft = useScreen((state) => state.noteDraft !== null);
  const isSelecting = useIsSelecting();
  const drag = useTreeDrag();
  const refresh = useRefresh();
  const end = LIST_END + bottom + keyboardHeight;
  return (
    <RowList
      {...drag}
      {...listEvents}
      ref={list}
      data={shown}
      keyOf={keyOf}
      renderRow={renderRow}
      swipeActionsOf={(row) => {
        if (isTrash || isSelecting) return [];
        if (row.type === 'task') return swipeActionsOf(row.task, project);
        // The checklist of a task has its actions in its menu.
        const hasSwipe = row.type === 'linked' && !(row.task && row.entry.type === 'checklist');
        return hasSwipe ? linkedSwipeActionsFor(row, project) : [];
      }}
      style={styles.list}
      contentContainerStyle={[styles.listContent, { paddingBottom: isSelecting ? 0 : end }]}
      scrollEnabled={!isChecklistMoving}
      refreshControl={<RefreshControl {...refresh} enabled={!isArmed} />}
      keyboardShouldPersistTaps={hasDraft ? 'never' : 'handled'}
      keyboardDismissMode="interactive"
    >
      {shown.length === 0 ? (
        <EmptyState text={t('tasksPage.empty')} />
      ) : (
        isSelecting && <SelectionEnd height={FILLER + end} />
      )}
    </RowList>
  );
}

/** The free room below the rows: a press there ends the selection. */
function SelectionEnd({ height }: { height: number }) {
  const { t } = useTranslation();
  const { screen } = useTaskScreen();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('tasksPage.accessibility.closeSelection')}
      onPress={() => screen.set({ selectedTaskIds: new Set() })}
      style={[local.end, { minHeight: height }]}
    />
  );
}

const local = StyleSheet.create({ end: { flexGrow: 1 } });
