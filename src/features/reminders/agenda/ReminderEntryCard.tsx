import { Pressable, StyleSheet, Text, View } from 'react-native';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { dateIn } from './day-texts';
import type { ReminderEntry } from './entries';
import { lookOf, metaOf } from './entry-look';

type Props = { entry: ReminderEntry; onPress: (entry: ReminderEntry) => void };

export function ReminderEntryCard({ entry, onPress }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { item, at, status, overdue } = entry;
  const look = lookOf(entry);
  const accent = colors[look.accent] as string;
  const isDone = status === 'completed';
  const late = overdue ? 'overdue' : status === 'missed' ? 'missed' : null;
  const state = isDone ? 'completed' : late;
  const time = dateIn(i18n.language, at, 'time');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${item.title}, ${time}`}
      aria-valuetext={state ? t(`remindersPage.states.${state}`) : undefined}
      onPress={() => onPress(entry)}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: colors.surface, borderColor: colors.border },
        isDone && styles.done,
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.bar, { backgroundColor: accent }]} />
      <View style={styles.body}>
        <View style={styles.top}>
          <View style={styles.texts}>
            <FittedText numberOfLines={2} style={[styles.meta, { color: accent }]}>
              {upperIn(normalizeLanguage(i18n.language), metaOf(t, entry))}
            </FittedText>
            <Text
              numberOfLines={2}
              style={[
                styles.title,
                { color: look.isQuiet ? colors.muted : colors.text },
                isDone && styles.struck,
              ]}
            >
              {item.title}
            </Text>
          </View>
          <View style={[styles.badge, { backgroundColor: `${accent}1A` }]}>
            <Ionicons name={look.icon} size={14} color={accent} />
          </View>
        </View>
        <View style={styles.bottom}>
          <TimePill text={time} state={late} />
          <Mark entry={entry} />
        </View>
      </View>
    </Pressable>
  );
}

function TimePill({ text, state }: { text: string; state: 'overdue' | 'missed' | null }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isOverdue = state === 'overdue';
  const ink = isOverdue ? colors.danger : colors.muted;
  return (
    <View style={[styles.pill, { backgroundColor: isOverdue ? `${colors.danger}14` : colors.bg }]}>
      <Ionicons name="time-outline" size={13} color={ink} />
      <Text style={[styles.time, { color: ink }]}>
        {state ? `${text} · ${t(`remindersPage.states.${state}`)}` : text}
      </Text>
    </View>
  );
}

/** For a team's reminder, how many have completed it. Otherwise whether it repeats. */
function Mark({ entry: { item, recipientCount, completedCount } }: { entry: ReminderEntry }) {
  const { colors } = useAppTheme();
  const { audience, recurrence } = item;
  if (audience?.type !== 'self' && Number.isFinite(recipientCount) && recipientCount > 0) {
    return (
      <View style={styles.count}>
        <Ionicons name="people-outline" size={13} color={colors.subtleText} />
        <Text
          style={[styles.time, { color: colors.subtleText }]}
        >{`${completedCount}/${recipientCount}`}</Text>
      </View>
    );
  }
  const repeats = (recurrence?.frequency ?? 'once') !== 'once';
  return repeats ? <Ionicons name="repeat" size={14} color={colors.subtleText} /> : null;
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', borderWidth: 1, borderRadius: radius.lg, overflow: 'hidden' },
  done: { opacity: 0.72 },
  pressed: { opacity: 0.8, transform: [{ scale: 0.985 }] },
  bar: { width: 3 },
  body: { flex: 1, paddingVertical: 10, paddingHorizontal: spacing.md, gap: spacing.sm },
  top: { flexDirection: 'row', gap: spacing.sm },
  texts: { flex: 1, gap: 3 },
  meta: { fontFamily: fonts.bold, fontSize: 9.5, letterSpacing: 0.2 },
  title: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  struck: { textDecorationLine: 'line-through' },
  badge: { width: 26, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  bottom: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  pill: {
    paddingHorizontal: spacing.sm,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: radius.sm,
  },
  time: { fontFamily: fonts.medium, fontSize: 11.5, fontVariant: ['tabular-nums'] },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
