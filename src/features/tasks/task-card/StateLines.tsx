import { Pressable, StyleSheet, Text } from 'react-native';
import type { Task } from '@/data/records';
import { reviewStateMeta } from '@/features/review';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { isBlocked } from './menu-entries';

/** What a press does anywhere on the task's row. */
type RowPress = { onPress?: () => void; onLongPress?: () => void };

type LineProps = {
  label: string;
  color: string;
  start?: string;
  text?: string | null;
  /** Without it, a press on the line counts as one on the row. */
  onPress?: () => void;
  row: RowPress;
};

function Line({ label, color, start, text, onPress, row }: LineProps) {
  const own = onPress && {
    onPress: () => {
      hapticFeedback.light();
      onPress();
    },
  };
  return (
    <Pressable
      {...(own ?? row)}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={!own && !row.onPress}
      hitSlop={{ top: 4, bottom: 4 }}
    >
      <Text numberOfLines={2} style={[styles.line, { color }]}>
        {!!start && <Text style={styles.start}>{start}</Text>}
        {start && text ? ' · ' : ''}
        {text}
      </Text>
    </Pressable>
  );
}

type Props = { task: Task; onReviewPress?: () => void; onBlockerPress?: () => void; row: RowPress };

const isSentBack = ({ status, reviewState, reviewNote }: Task) =>
  status !== 'done' && reviewState === 'changes_requested' && !!reviewNote;

export const hasStateLines = (task: Task): boolean => isSentBack(task) || isBlocked(task);

/** Why a task can't go on: the changes that a reviewer asks for, and what its people are stuck on. */
export function StateLines({ task, onReviewPress, onBlockerPress, row }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { reviewState, reviewNote, revisionCount = 0 } = task;
  return (
    <>
      {isSentBack(task) && (
        <Line
          label={t('taskReview.state.changes_requested')}
          color={reviewStateMeta(reviewState, colors)?.color ?? colors.danger}
          start={revisionCount > 0 ? t('projectAdmin.revisionCount', { count: revisionCount }) : undefined}
          text={reviewNote}
          onPress={onReviewPress}
          row={row}
        />
      )}
      {isBlocked(task) && (
        <Line
          label={t('taskBlocker.badge')}
          color={colors.danger}
          start={t('taskBlocker.badge')}
          text={task.blockedNote}
          onPress={onBlockerPress}
          row={row}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  line: { marginTop: 4, fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
  start: { fontFamily: fonts.bold },
});
