/*
 * Shows a sheet for one task, in which its priority and due date can be changed directly, its
 * assignees reminded, or the task opened. The chips save through the quick edit hook, while this
 * sheet follows `quickSaving` in the screen store to show a spinner and disable both groups of
 * chips during a save. The sheet is closed by setting the store's `layer` to null, which both
 * action buttons do before their own work.
 */
import { useRouter } from 'expo-router';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { reviewDate, reviewTimeAgo } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button, hapticFeedback } from '@/ui/widgets';
import { useOverdueReminder } from '../actions/useOverdueReminder';
import { useConsole, useScreen } from '../ConsoleContext';
import { ConsoleSheet } from '../ConsoleSheet';
import { personName } from '../rules/entries';
import { wasRemindedLately } from '../rules/reminding';
import { DueChips } from './DueChips';
import { isOverdue } from './due-dates';
import { PriorityChips } from './PriorityChips';

/** Changes a task's priority or due date with one press. */
export function QuickEditSheet({ entry }: { entry: ReviewEntry }) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const isSaving = useScreen((state) => state.quickSaving);
  const now = useNow(entry);
  // Joining no names gives an empty string, which is falsy, so the subtitle falls back to the
  // unassigned text.
  const names = (entry.assignees ?? []).map(personName).join(', ');
  // Uses the same overdue test as the remind button, so the date turns red under the rule that
  // also makes the task eligible for a reminder.
  const dueColor = isOverdue(entry, now) ? colors.danger : colors.muted;
  const label = [styles.label, { color: colors.text }];
  return (
    <ConsoleSheet
      title={entry.title}
      titleLines={2}
      subtitle={names || t('projectAdmin.unassigned')}
      busy={isSaving}
      beside={isSaving && <ActivityIndicator size="small" color={colors.primary} style={styles.spinner} />}
      onClose={() => screen.set({ layer: null })}
    >
      <Text style={label}>{t('projectAdmin.quickEdit.priority')}</Text>
      <PriorityChips entry={entry} disabled={isSaving} />
      <View style={styles.line}>
        <Text style={label}>{t('projectAdmin.quickEdit.dueDate')}</Text>
        <Text style={[styles.date, { color: dueColor }]}>
          {reviewDate(entry.dueDate, i18n.language) || t('projectAdmin.quickEdit.none')}
        </Text>
      </View>
      <DueChips entry={entry} disabled={isSaving} />
      <Actions entry={entry} />
    </ConsoleSheet>
  );
}

/**
 * Reminding needs an overdue task with at least one assignee; opening the task is offered in
 * either case. `!!` matters in that test, because a bare length of 0 would be drawn as text
 * outside a Text.
 */
function Actions({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { projectId, screen } = useConsole();
  const { remindOverdue } = useOverdueReminder();
  const reminding = useScreen((state) => state.reminding);
  const now = useNow(entry);
  // A recent reminder keeps the button in place but disables it and shows how long ago it was
  // sent. The button is also disabled while `reminding` is set, which the overdue toolbar reads
  // from the same store.
  const isResting = wasRemindedLately(entry, now);
  const close = () => screen.set({ layer: null });
  return (
    <View style={styles.buttons}>
      {isOverdue(entry, now) && !!entry.assignees?.length && (
        <Button
          label={
            isResting
              ? t('projectAdmin.remind.remindedAgo', { time: reviewTimeAgo(entry.overdueRemindedAt, t, now) })
              : t('projectAdmin.remind.one')
          }
          icon="notifications-outline"
          color={colors.danger}
          outlined
          disabled={isResting || reminding}
          onPress={() => {
            // The sheet closes without waiting for the reminder, whose progress is kept in the
            // screen store and so outlives this component. `remindOverdue` takes a list, hence the
            // array around the single entry.
            close();
            void remindOverdue([entry]);
          }}
        />
      )}
      <Button
        label={t('projectAdmin.quickEdit.openTask')}
        icon="open-outline"
        color={colors.primary}
        onPress={() => {
          // The layer is cleared before navigating, because it lives in the screen store and would
          // otherwise still be set when the user comes back.
          close();
          hapticFeedback.light();
          // The `id` in this route is the project's; the task itself is passed as `focus`.
          router.push({ pathname: '/tasks/[id]', params: { id: projectId, focus: entry._id } });
        }}
      />
    </View>
  );
}

/**
 * The minimum of layout needed here: the buttons wrap, so that a long reminder label moves the
 * second button to the next line.
 */
const styles = StyleSheet.create({
  spinner: { height: 36 },
  label: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  line: {
    marginTop: spacing.xs,
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    gap: spacing.sm,
  },
  date: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  buttons: { marginTop: spacing.sm, flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
