/*
 * Shows a task's revision count and due date in one row, leaving out what is missing. DueDate is
 * exported by itself because the blocked card puts the date in a row of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { reviewDate } from '@/features/review';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Pill } from './Pill';

/** How often the work was sent back, and when it is due. */
export function TaskMetaRow({ entry: { revisionCount, dueDate } }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // With neither value the row is left out entirely, so the gap of the surrounding card isn't
  // added for an empty view.
  if (!revisionCount && !dueDate) return null;
  // A count of 0 is turned into false, since React Native can't render a bare number outside a
  // Text.
  return (
    <View style={styles.row}>
      {!!revisionCount && (
        <Pill
          color={colors.danger}
          icon="arrow-undo"
          text={t('projectAdmin.revisionCount', { count: revisionCount })}
        />
      )}
      <DueDate dueDate={dueDate} />
    </View>
  );
}

/**
 * Formats the date in the app's current language and renders nothing without one, so callers
 * needn't check first.
 */
export function DueDate({ dueDate }: Pick<ReviewEntry, 'dueDate'>) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  if (!dueDate) return null;
  return (
    <View style={styles.date}>
      <Ionicons name="calendar-outline" size={14} color={colors.muted} />
      <Text style={[styles.text, { color: colors.muted }]}>{reviewDate(dueDate, i18n.language)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  date: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { fontFamily: fonts.medium, fontSize: 12.5, lineHeight: 17 },
});
