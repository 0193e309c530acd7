import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { reviewStateMeta } from '@/features/review';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import type { ShownItem } from '../rules/item';
import { effectiveItemDates, type TaskDates } from './dates';
import { itemDueMeta } from './due';
import { priorityColor } from './priority';

type Props = {
  item: ShownItem;
  colors: ColorPalette;
  language: string;
  style?: StyleProp<ViewStyle>;
  taskDates?: TaskDates | null;
};

const MOST_AVATARS = 3;

/** The small print below an item: why it was sent back, its dates, its priority and its people. */
export function ChecklistItemMeta({ item, colors, language, style, taskDates }: Props) {
  const { done, reviewState, reviewNote } = item;
  const assignees = item.assignees ?? [];
  const { startDate, dueDate } = effectiveItemDates(item, taskDates);
  const due = itemDueMeta(dueDate, done, language, colors, useToday(), startDate);
  const flag = priorityColor(item.priority, colors);
  const note = reviewState === 'changes_requested' && !done ? reviewNote : null;
  const hasRow = due !== null || flag !== null || assignees.length > 0;
  if (!hasRow && !note) return null;
  return (
    <View style={[styles.column, style]}>
      {!!note && (
        <Text numberOfLines={2} style={[styles.note, { color: reviewStateMeta(reviewState, colors)?.color }]}>
          {note}
        </Text>
      )}
      {hasRow && (
        <View style={styles.row}>
          {due && (
            <View style={styles.due}>
              <Ionicons name="calendar-outline" size={12} color={due.color} />
              <Text style={[styles.label, { color: due.color }]}>{due.label}</Text>
            </View>
          )}
          {flag && <Ionicons name="flag" size={12} color={flag} />}
          {assignees.length > 0 && (
            <View style={styles.people}>
              {assignees.slice(0, MOST_AVATARS).map((person, index) => (
                <UserAvatar
                  key={person.userId || person.email || index}
                  user={person}
                  size={16}
                  style={index > 0 && styles.next}
                />
              ))}
              {assignees.length > MOST_AVATARS && (
                <Text style={[styles.label, { color: colors.muted }]}>
                  +{assignees.length - MOST_AVATARS}
                </Text>
              )}
            </View>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 2 },
  note: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  due: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { fontFamily: fonts.semibold, fontSize: 11, lineHeight: 15 },
  people: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  next: { marginLeft: -8 },
});
