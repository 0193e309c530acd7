/*
 * Shows the current person and priority filters as two chips, and a clear button while a filter is
 * set. Pressing a chip only puts a layer of that kind into the screen store; the pickers read the
 * same store to decide which of them is visible, and write the chosen value back to `filters`,
 * which redraws the chips here. The person filter is stored as a key, so the name on the chip has
 * to be looked up among the review's members.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { priorityColor } from '@/ui/task-priorities';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole, useReview, useScreen } from '../ConsoleContext';
import { isFiltered, personKey, personName } from '../rules/entries';
import { NOTHING_SELECTED } from '../store/console-state';

/** The filters by person and by priority. */
export function FilterBar() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const filters = useScreen((state) => state.filters);
  const members = useReview((review) => review?.members);
  // Undefined if no filter is set, the review has no members yet, or the filtered person is no
  // longer among them. In the last case the chip still looks switched on, since `isOn` tests the
  // stored key and not the person found.
  const person = members?.find((member) => personKey(member.person) === filters.person)?.person;
  const { priority } = filters;
  // Returns the press handler instead of opening at once, so `open('person')` can be passed
  // straight to `onPress` during drawing.
  const open = (kind: 'person' | 'priority') => () => {
    hapticFeedback.light();
    screen.set({ layer: { kind } });
  };
  // A null priority selects the general label and the flag; a set one selects its own name and a
  // dot in its colour. The person chip falls back to the general label both without a filter and
  // when `personName` yields an empty result.
  return (
    <View style={styles.bar}>
      <Chip
        label={t('projectAdmin.filters.personTitle')}
        text={(filters.person !== null && personName(person)) || t('projectAdmin.filters.person')}
        isOn={filters.person !== null}
        onPress={open('person')}
      >
        <Ionicons name="person-outline" size={15} color={colors.muted} />
      </Chip>
      <Chip
        label={t('projectAdmin.filters.priorityTitle')}
        text={t(priority ? `taskDetail.priority.${priority}` : 'projectAdmin.filters.priority')}
        isOn={priority !== null}
        onPress={open('priority')}
      >
        {priority ? (
          <View style={[styles.dot, { backgroundColor: priorityColor(priority, colors) }]} />
        ) : (
          <Ionicons name="flag-outline" size={15} color={colors.muted} />
        )}
      </Chip>
      {isFiltered(filters) && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('projectAdmin.filters.clear')}
          hitSlop={6}
          onPress={() => {
            // The selection is dropped together with the filters, as in the pickers, because a
            // different set of entries is shown afterwards and the selected keys were picked from
            // the old one.
            hapticFeedback.selection();
            screen.set({ filters: { person: null, priority: null }, ...NOTHING_SELECTED });
          }}
          style={[styles.clear, { backgroundColor: colors.surfaceSoft }]}
        >
          <Ionicons name="close" size={17} color={colors.text} />
        </Pressable>
      )}
    </View>
  );
}

type ChipProps = { label: string; text: string; isOn: boolean; onPress: () => void; children: ReactNode };

/**
 * The accessibility label replaces the chip's visible text for screen readers, so the current
 * choice is passed separately as the accessibility value. The label thus says what is filtered,
 * and the value says by what.
 */
function Chip({ label, text, isOn, onPress, children }: ChipProps) {
  const { colors } = useAppTheme();
  // The style for the off state sets no background, so the chip then lets the screen's colour
  // through.
  const look = isOn
    ? { borderColor: colors.primaryMedium, backgroundColor: colors.selectedSoft }
    : { borderColor: colors.border };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityValue={{ text }}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, look, pressed && styles.pressed]}
    >
      {children}
      <Text numberOfLines={1} style={[styles.text, { color: colors.text }]}>
        {text}
      </Text>
      <Ionicons name="chevron-down" size={14} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  chip: {
    maxWidth: '46%',
    minHeight: 36,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 18,
  },
  pressed: { opacity: 0.7 },
  text: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  dot: { width: 9, height: 9, borderRadius: 5 },
  clear: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
});
