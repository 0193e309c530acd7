import { Pressable, StyleSheet, Text } from 'react-native';
import type { Task } from '@/data/records';
import { reviewStateMeta } from '@/features/review';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { isBlocked } from './menu-entries';

type LineProps = { label: string; color: string; start?: string; text?: string | null; onPress?: () => void };

function Line({ label, color, start, text, onPress }: LineProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={!onPress}
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={() => {
        hapticFeedback.light();
        onPress?.();
      }}
    >
      <Text numberOfLines={2} style={[styles.line, { color }]}>
        {!!start && <Text style={styles.start}>{start}</Text>}
        {start && text ? ' · ' : ''}
        {text}
      </Text>
    </Pressable>
  );
}

type Props = { task: Task; onReviewPress?: () => void; onBlockerPress?: () => void };

const isSentBack = ({ status, reviewState, reviewNote }: Task) =>
  status !== 'done' && reviewState === 'changes_requested' && !!reviewNote;

export const hasStateLines = (task: Task): boolean => isSentBack(task) || isBlocked(task);

/** What keeps a task from going on: a reviewer's wish, and whatever its people are stuck on. */
export function StateLines({ task, onReviewPress, onBlockerPress }: Props) {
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
        />
      )}
      {isBlocked(task) && (
        <Line
          label={t('taskBlocker.badge')}
          color={colors.danger}
          start={t('taskBlocker.badge')}
          text={task.blockedNote}
          onPress={onBlockerPress}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  line: { marginTop: 4, fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
  start: { fontFamily: fonts.bold },
});
