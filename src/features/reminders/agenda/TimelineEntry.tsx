/*
 * Lays out one timeline row: a narrow column for the hour and, beside it, the card with an
 * optional line of the present above it. The flags in the props decide what is drawn, so the
 * grouping must be done before this component gets an entry.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { dateIn } from './day-texts';
import type { ReminderEntry } from './entries';
import { NowLine } from './NowLine';
import { ReminderEntryCard } from './ReminderEntryCard';
import type { TimedEntry } from './rows';

/**
 * Caps the staggered entrance: indexes 0, 1 and 2 wait 0, 40 and 80 ms, and from index 4 on each
 * waits 160 ms, so long lists don't appear late.
 */
const LAST_DELAYED = 4;

type Props = TimedEntry & { onPressEntry: (entry: ReminderEntry) => void };

/** One entry of a day that is shown by the hour. */
export function TimelineEntry({ entry, index, isLast, isPastHour, hasLineBefore, onPressEntry }: Props) {
  const { i18n } = useTranslation();
  const { colors } = useAppTheme();
  // Only index 0 shows the hour and the ruled edge. Others keep the empty column, so the cards
  // stay aligned.
  const isFirst = index === 0;
  return (
    <View style={styles.row}>
      <Text style={[styles.hour, { color: isPastHour ? colors.subtleText : colors.muted }]}>
        {isFirst && dateIn(i18n.language, entry.at, 'hour')}
      </Text>
      <View
        style={[
          styles.body,
          isFirst && [styles.ruled, { borderColor: colors.border }],
          isLast && styles.last,
        ]}
      >
        {hasLineBefore && <NowLine />}
        <Animated.View entering={FadeInUp.duration(200).delay(40 * Math.min(index, LAST_DELAYED))}>
          <ReminderEntryCard entry={entry} onPress={onPressEntry} />
        </Animated.View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  hour: { width: 50, marginTop: -7, fontFamily: fonts.medium, fontSize: 11.5, fontVariant: ['tabular-nums'] },
  body: { flex: 1, paddingTop: spacing.sm, gap: spacing.sm },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
  last: { paddingBottom: spacing.lg },
});
