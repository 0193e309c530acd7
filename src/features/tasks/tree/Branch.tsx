import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useToday } from '@/ui/hooks/useToday';
import { useAppTheme } from '@/ui/theme';
import type { TaskTreeRow } from '../rules/tree-rows';
import { taskStatusPalette } from '../task-card/look';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { BranchLine } from './BranchLine';
import { branchColors } from './branch-colors';

/** Draws a row with its part of the line that connects everything below a top task. */
export function Branch({
  row,
  isDragging,
  children,
}: {
  row: TaskTreeRow;
  isDragging: boolean;
  children: ReactNode;
}) {
  const { isDark } = useAppTheme();
  const today = useToday();
  const styles = useTaskScreenStyles();
  if (!row.branch) return children;
  const { branchIndex: index = 0, branchCount: count = 1 } = row;
  const isLast = index === count - 1;
  return (
    <View style={[styles.branch, isLast && styles.branchLast]}>
      {!isDragging && (
        <BranchLine
          colors={branchColors(taskStatusPalette(row.root, isDark, today).text, index, count)}
          style={[styles.branchLine, index === 0 && styles.branchLineFirst, isLast && styles.branchLineLast]}
        />
      )}
      {children}
    </View>
  );
}
