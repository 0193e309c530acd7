import { memo } from 'react';
import { View } from 'react-native';
import { useListRow } from '@/ui/row-list';
import { LinkedRow } from '../linked/LinkedRow';
import type { LinkedRow as LinkedTreeRow, TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { Branch } from './Branch';
import { CreateRowView } from './CreateRowView';
import { Reveal } from './Reveal';
import { TaskRowView } from './TaskRowView';
import { useLatestRow } from './useShownRows';

/** One row of the tree. It stays as it was drawn while its row says the same. */
export const TreeRow = memo(function TreeRow({ row: listed }: { row: TaskTreeRow }) {
  const row = useLatestRow(listed);
  return (
    <Reveal delay={row.revealDelay}>
      {row.type === 'task' ? (
        <TaskRowView row={row} />
      ) : row.type === 'linked' ? (
        <LinkedRowView row={row} />
      ) : (
        <CreateRowView row={row} />
      )}
    </Reveal>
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
