import { memo, useDeferredValue } from 'react';
import { View } from 'react-native';
import { useListRow } from '@/ui/row-list';
import { LinkedRow } from '../linked/LinkedRow';
import { hasNews, type LinkedRow as LinkedTreeRow, type TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { Branch } from './Branch';
import { CreateRowView } from './CreateRowView';
import { RevealRow } from './RevealRow';
import { TaskRowView } from './TaskRowView';

/** One row of the tree. It stays as it was drawn while its row says the same. */
export const TreeRow = memo(function TreeRow({ row: latest }: { row: TaskTreeRow }) {
  // What touches many rows at once, such as the start of a selection, is drawn in small pieces.
  const drawn = useDeferredValue(latest);
  const row = hasNews(drawn, latest) ? latest : drawn;
  return (
    <RevealRow delay={row.revealDelay}>
      {row.type === 'task' ? (
        <TaskRowView row={row} />
      ) : row.type === 'linked' ? (
        <LinkedRowView row={row} />
      ) : (
        <CreateRowView row={row} />
      )}
    </RevealRow>
  );
});

function LinkedRowView({ row }: { row: LinkedTreeRow }) {
  const { drag, isActive } = useListRow(row.key);
  const styles = useTaskScreenStyles();
  return (
    <Branch row={row} isDragging={isActive}>
      <View style={isActive && styles.draggingTask}>
        <LinkedRow row={row} drag={drag} />
      </View>
    </Branch>
  );
}
