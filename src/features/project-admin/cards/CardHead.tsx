import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { Ionicons } from '@/ui/icons';
import { onPrimary, spacing, useAppTheme } from '@/ui/theme';
import { EntryTitle } from './EntryTitle';

type Props = {
  entry: ReviewEntry;
  /** Set in selection mode, where a press selects the card. */
  selection?: { isSelected: boolean };
  onPress: () => void;
};

export function CardHead({ entry, selection, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole={selection ? 'checkbox' : 'button'}
      accessibilityLabel={entry.title}
      aria-checked={selection?.isSelected}
      onPress={onPress}
      style={({ pressed }) => [styles.head, pressed && styles.pressed]}
    >
      {selection && <Tick isSelected={selection.isSelected} />}
      <HeadContent entry={entry} hasChevron={!selection} />
    </Pressable>
  );
}

/** The head for a card that is one button as a whole: it can't be pressed by itself. */
export function HeadContent({ entry, hasChevron = true }: { entry: ReviewEntry; hasChevron?: boolean }) {
  const { colors } = useAppTheme();
  return (
    <>
      <EntryTitle entry={entry} />
      {hasChevron && <Ionicons name="chevron-forward" size={17} color={colors.subtleText} />}
    </>
  );
}

function Tick({ isSelected }: { isSelected: boolean }) {
  const { colors } = useAppTheme();
  const look = isSelected
    ? { backgroundColor: colors.primary, borderColor: colors.primary }
    : { borderColor: colors.subtleText };
  return (
    <View style={[styles.tick, look]}>
      {isSelected && <Ionicons name="checkmark" size={15} color={onPrimary(colors)} />}
    </View>
  );
}

/** The line below the head: a person on the left, a time on the right. */
export const CardLine = ({ left, children }: { left: ReactNode; children: ReactNode }) => (
  <View style={styles.line}>
    {/* Rendered without a person too: it keeps the rest on the right. */}
    <View style={styles.left}>{left}</View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  head: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  pressed: { opacity: 0.6 },
  tick: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 7,
  },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  left: { flexShrink: 1 },
});
