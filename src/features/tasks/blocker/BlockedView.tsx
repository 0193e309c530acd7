import { StyleSheet, Text, View } from 'react-native';
import type { Task } from '@/data/records';
import { blockedSince } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import type { BlockerAction } from './useBlocker';

type Props = {
  task: Task;
  canReview: boolean;
  running: BlockerAction | null;
  onEdit: () => void;
  onRun: (action: BlockerAction) => void;
};

/** The reported blocker, and what can be done about it. */
export function BlockedView({ task, canReview, running, onEdit, onRun }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(task);
  const { blockedAt, blockedNote, blockedExtraDays: days } = task;
  return (
    <>
      <View style={styles.since}>
        <Ionicons name="hand-left-outline" size={17} color={colors.danger} />
        <Text style={[styles.sinceText, { color: colors.danger }]}>{blockedSince(blockedAt, t, now)}</Text>
      </View>
      {!!blockedNote && (
        <View style={[styles.note, { backgroundColor: colors.bg, borderColor: colors.border }]}>
          <Text style={[styles.noteLabel, { color: colors.muted }]}>{t('taskBlocker.noteLabel')}</Text>
          <Text style={[styles.noteText, { color: colors.text }]}>{blockedNote}</Text>
        </View>
      )}
      {!!days && (
        <Text style={[styles.hint, { color: colors.warning }]}>
          {t('taskBlocker.extraRequested', { days })}
        </Text>
      )}
      {canReview && !!days && (
        <Button
          label={t('taskBlocker.extend', { days })}
          icon="calendar-outline"
          color={colors.primary}
          busy={running === 'extend'}
          disabled={running !== null}
          onPress={() => onRun('extend')}
        />
      )}
      <View style={styles.buttons}>
        <Button
          label={t('taskBlocker.edit')}
          icon="create-outline"
          disabled={running !== null}
          onPress={onEdit}
        />
        <Button
          label={t('taskBlocker.resolve')}
          icon="checkmark"
          color={colors.success}
          busy={running === 'resolve'}
          disabled={running !== null}
          onPress={() => onRun('resolve')}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  since: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  sinceText: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  note: { padding: spacing.md, gap: 4, borderWidth: 1, borderRadius: radius.lg },
  noteLabel: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
  noteText: { fontFamily: fonts.regular, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
