/*
 * Draws the review events as a timeline, with a dot and icon for each one, joined by a line.
 * `ReviewHistory` turns the order round and tells each `Event` whether it is the bottom one.
 * `Event` then works out its look, actor, times and note. An empty list shows a short text
 * instead.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ReviewHistoryEntry } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { reviewStateMeta } from '../display/state-look';
import { reviewDate, reviewTimeAgo } from '../display/times';

/** What happened so far, the latest first. */
export function ReviewHistory({ events }: { events: readonly ReviewHistoryEntry[] }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // `reverse` works in place, so it gets a copy, and the caller's list keeps its order. The index
  // counts in the reversed list: of three events, the oldest has index 2 and is the last. The key
  // joins time and action, so it is unique only while no two events share both.
  return (
    <View style={styles.history}>
      <Text accessibilityRole="header" style={[styles.heading, { color: colors.text }]}>
        {t('taskReview.historyTitle')}
      </Text>
      {events.length === 0 && (
        <Text style={[styles.line, { color: colors.muted }]}>{t('taskReview.emptyHistory')}</Text>
      )}
      {[...events].reverse().map((event, index) => (
        <Event key={`${event.at} ${event.action}`} event={event} isLast={index === events.length - 1} />
      ))}
    </View>
  );
}

function Event({ event, isLast }: { event: ReviewHistoryEntry; isLast: boolean }) {
  const { t, i18n } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const now = useNow(event);
  const { action, actorName, actorEmail, at, note } = event;
  // The looks are looked up by state, and 'submitted' is an action, so it borrows the look of
  // 'pending', the state it leads to. An action without a look gets a grey refresh icon.
  const look = reviewStateMeta(action === 'submitted' ? 'pending' : action, colors) ?? {
    icon: 'refresh-outline',
    color: colors.muted,
  };
  // The `||` also skips an empty name, so the email or, failing that, a dash stands in. The last
  // event has no thread, as no dot follows it.
  return (
    <View style={styles.event}>
      <View style={styles.timeline}>
        <View style={[styles.dot, { backgroundColor: look.color }]}>
          <Ionicons name={look.icon} size={12} color={isDark ? colors.bg : '#ffffff'} />
        </View>
        {!isLast && <View style={[styles.thread, { backgroundColor: colors.border }]} />}
      </View>
      <View style={styles.texts}>
        <Text style={[styles.line, { color: colors.text }]}>
          <Text style={styles.actor}>{actorName || actorEmail || '—'}</Text>{' '}
          {t(`taskReview.history.${action}`)}
        </Text>
        <Text style={[styles.time, { color: colors.muted }]}>
          {reviewDate(at, i18n.language)} · {reviewTimeAgo(at, t, now)}
        </Text>
        {!!note && (
          <Text style={[styles.note, { color: colors.text, backgroundColor: colors.surfaceSoft }]}>
            {note}
          </Text>
        )}
      </View>
    </View>
  );
}

/**
 * Shared by the column and the dot, so that the dot fills its column. Half of it as the radius,
 * 11, makes a circle.
 */
const DOT = 22;

/**
 * The negative margin of `thread` must match the `gap` of `history`. It crosses that gap but stops
 * 2 short, which mirrors the space of 2 below the dot above.
 */
const styles = StyleSheet.create({
  history: { marginTop: spacing.sm, gap: spacing.sm },
  heading: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  event: { flexDirection: 'row', gap: spacing.md },
  timeline: { width: DOT, alignItems: 'center' },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, alignItems: 'center', justifyContent: 'center' },
  // Reaches over the gap to the next dot.
  thread: { flex: 1, width: 2, marginTop: 2, marginBottom: -spacing.sm + 2 },
  texts: { flex: 1, paddingBottom: spacing.sm },
  line: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  actor: { fontFamily: fonts.bold },
  time: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  note: {
    marginTop: spacing.xs,
    padding: spacing.sm,
    borderRadius: radius.sm,
    overflow: 'hidden',
    fontFamily: fonts.regular,
    fontSize: 13.5,
    lineHeight: 19,
  },
});
