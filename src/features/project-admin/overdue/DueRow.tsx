/*
 * Draws one task as a pressable row with its title, priority dot, assignees, last reminder and due
 * date. Rows are meant to be stacked without gaps: each draws its side borders and a top line, and
 * the first and last add the outer edges of the shared card. What a press does is left to the
 * caller.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { reviewDate, reviewTimeAgo } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { priorityColor } from '@/ui/task-priorities';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { personName } from '../rules/entries';
import { wasRemindedLately } from '../rules/reminding';

type Props = {
  entry: ReviewEntry;
  /**
   * Taken from the caller and not worked out from the due date; it sets the icon and the colours.
   * Left out, the row looks like one that is merely due soon.
   */
  isOverdue?: boolean;
  /** The first and the last row have round corners, so that the rows of a list look like one card. */
  isFirst: boolean;
  /**
   * In a list of one row both flags are true, so that row is rounded on all four corners.
   */
  isLast: boolean;
  onPress: () => void;
};

/** One task that is due soon or overdue. */
export function DueRow({ entry, isOverdue = false, isFirst, isLast, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  // Has to be # and six hex digits, as 1F is appended below to tint the tile with about 12% of it.
  const color = isOverdue ? colors.danger : colors.primaryMedium;
  // If there is no colour for the priority, the dot is left out and the facts start at the left
  // edge.
  const dot = priorityColor(entry.priority, colors);
  // Later styles win, so `first` can replace the hairline on top with a full border. Other rows
  // keep the hairline in a softer colour as the divider: three rows get two dividers, one top edge
  // and one bottom edge.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityHint={t('projectAdmin.quickEdit.title')}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderColor: colors.border, backgroundColor: colors.card },
        isFirst ? styles.first : { borderTopColor: colors.borderSoft },
        isLast && styles.last,
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.tile, { backgroundColor: `${color}1F` }]}>
        <Ionicons name={isOverdue ? 'alert-circle-outline' : 'calendar-outline'} size={17} color={color} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {entry.title}
        </Text>
        <View style={styles.facts}>
          {dot && <View style={[styles.dot, { backgroundColor: dot }]} />}
          <Text numberOfLines={1} style={[styles.fact, { color: colors.muted }]}>
            <Facts entry={entry} />
          </Text>
        </View>
      </View>
      <Text style={[styles.date, { color: isOverdue ? colors.danger : colors.muted }]}>
        {reviewDate(entry.dueDate, i18n.language)}
      </Text>
    </Pressable>
  );
}

/** Whose task it is, and when they were last reminded of it. */
function Facts({ entry }: { entry: ReviewEntry }) {
  // The result is a plain string, so this component can only be placed inside a Text, as `DueRow`
  // does. There it is cut to one line together with its reminder part.
  const { t } = useTranslation();
  // The same `now` decides whether the reminder is recent and how long ago it was, so the two
  // can't disagree.
  const now = useNow(entry);
  // Only the first assignee is named: with three the line reads as the name and +2, with one there
  // is no number, and with an empty or missing list the unassigned text appears.
  const [assignee, ...others] = entry.assignees ?? [];
  const name = assignee ? personName(assignee) : t('projectAdmin.unassigned');
  const more = others.length > 0 ? ` +${others.length}` : '';
  const reminded = wasRemindedLately(entry, now)
    ? ` · ${t('projectAdmin.remind.remindedAgo', { time: reviewTimeAgo(entry.overdueRemindedAt, t, now) })}`
    : '';
  return name + more + reminded;
}

/**
 * There is no bottom border here, only in `last`; otherwise neighbouring rows would show a double
 * line between them.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  first: { borderTopWidth: 1, borderTopLeftRadius: radius.lg, borderTopRightRadius: radius.lg },
  last: { borderBottomWidth: 1, borderBottomLeftRadius: radius.lg, borderBottomRightRadius: radius.lg },
  pressed: { opacity: 0.7 },
  tile: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  fact: { flexShrink: 1, fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  date: { fontFamily: fonts.semibold, fontSize: 12.5, lineHeight: 17 },
});
