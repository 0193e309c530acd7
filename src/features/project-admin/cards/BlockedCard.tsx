/*
 * Shows one blocked task with who is stuck, since when, the note, and the extra days asked for.
 * The buttons below hand the entry to useBlockers, which reloads the review after a success. While
 * that runs, the busy set in the screen state disables them. A press on the head opens the edit
 * layer instead of the task's own screen.
 */
import { StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { blockedSince } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { useTouchGuard } from '@/ui/hooks/useTouchGuard';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { useBlockers } from '../actions/useBlockers';
import { useQuickEdit } from '../actions/useQuickEdit';
import { useReview, useScreen } from '../ConsoleContext';
import { entriesOf, entryKey } from '../rules/entries';
import { CardHead, CardLine } from './CardHead';
import { cardStyle } from './card-style';
import { PersonRow } from './PersonRow';
import { Pill } from './Pill';
import { Quote } from './Quote';
import { DueDate } from './TaskMetaRow';

/** A task whose people are stuck. */
export function BlockedCard({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(entry);
  const quickEdit = useQuickEdit();
  // Extra days of 0, null or undefined all mean that none were asked for: the pill and the extend
  // button are then left out. The person shown is blockedBy, or else the first assignee.
  const { blockedBy, blockedAt, blockedExtraDays: days, dueDate } = entry;
  // The double negations matter in the JSX below: a bare 0 would be rendered as a child, and React
  // Native accepts text only inside a Text.
  return (
    <View style={[cardStyle(colors), { borderColor: colors.danger }]}>
      <CardHead entry={entry} onPress={() => quickEdit.openQuickEdit(entry)} />
      <CardLine left={<PersonRow person={blockedBy ?? entry.assignees?.[0]} />}>
        <Pill color={colors.danger} icon="warning-outline" text={blockedSince(blockedAt, t, now)} />
      </CardLine>
      <Quote isWarning label={t('projectAdmin.blocker.note')} text={entry.blockedNote} />
      {(!!days || !!dueDate) && (
        <View style={styles.row}>
          {!!days && (
            <Pill
              color={colors.warning}
              icon="time-outline"
              text={t('projectAdmin.blocker.extraDays', { days })}
            />
          )}
          <DueDate dueDate={dueDate} />
        </View>
      )}
      <BlockerButtons entry={entry} />
    </View>
  );
}

/**
 * A component of its own, with its own subscriptions to the busy set and to the number of blocked
 * entries.
 */
function BlockerButtons({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const blockerAction = useBlockers();
  // This looks at the card's own entry only. The buttons of other cards stay enabled, but
  // useBlockers ignores their presses while any entry is busy.
  const isBusy = useScreen(({ busy }) => busy.has(entryKey(entry)));
  const days = entry.blockedExtraDays;
  // The next card comes to where the resolved one was.
  const touchGuard = useTouchGuard(useReview((review) => entriesOf(review, 'blocked').length));
  // The guard goes into the row's style and so covers both buttons. Only the extend button shows
  // the busy state; the resolve button is just disabled.
  return (
    <View style={[styles.row, touchGuard]}>
      <Button
        label={t('projectAdmin.blocker.resolve')}
        icon="checkmark"
        color={colors.success}
        outlined
        disabled={isBusy}
        onPress={() => void blockerAction(entry, 'resolve')}
      />
      {!!days && (
        <Button
          label={t('projectAdmin.blocker.extend', { days })}
          icon="calendar-outline"
          color={colors.primary}
          busy={isBusy}
          disabled={isBusy}
          onPress={() => void blockerAction(entry, 'extend')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
});
