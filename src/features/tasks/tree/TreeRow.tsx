import { memo, useDeferredValue } from 'react';
import { View } from 'react-native';
import { useListRow } from '@/ui/row-list';
import { LinkedCard } from '../linked/LinkedCard';
import { hasNews, type LinkedRow, type TaskTreeRow } from '../rules/tree-rows';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { Branch } from './Branch';
import { CreateRowView } from './CreateRowView';
import { RevealRow } from './RevealRow';
import { TaskRowView } from './TaskRowView';

/** One row of the tree. Renders again only for a new `row` object: see `keepRows`. */
export const TreeRow = memo(function TreeRow({ row: latest }: { row: TaskTreeRow }) {
  // Changes that many rows show, such as a selection's start, are deferred. A row's own news shows at once.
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

function LinkedRowView({ row }: { row: LinkedRow }) {
  const { drag, isActive } = useListRow(row.key);
  const styles = useTaskScreenStyles();
  return (
    <Branch row={row} isDragging={isActive}>
      <View style={isActive && styles.draggingTask}>
        <LinkedCard row={row} drag={drag} />
      </View>
    </Branch>
  );
}
