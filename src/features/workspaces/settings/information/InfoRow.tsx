/*
 * Draws a label with its value, as plain text or, given `onEdit`, as a button with a pencil.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  label: string;
  value: string;
  /** For screen readers, if `onEdit` makes the row a button. */
  editLabel?: string;
  /**
   * Its presence alone decides whether the row can be pressed, so leave it undefined for a user
   * who may not edit.
   */
  onEdit?: () => void;
};

/**
 * An empty value is shown as a dash, so the row never looks blank.
 */
export function InfoRow({ label, value, editLabel, onEdit }: Props) {
  const { colors } = useAppTheme();
  const content = (
    <>
      <View style={styles.texts}>
        <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
        <Text style={[styles.value, { color: colors.text }]}>{value || '—'}</Text>
      </View>
      {onEdit && <Ionicons name="pencil" size={17} color={colors.muted} />}
    </>
  );
  const row = [styles.row, { borderBottomColor: colors.borderSoft }];
  if (!onEdit) return <View style={row}>{content}</View>;
  // The button's label replaces the texts inside it for screen readers. The value is therefore
  // passed separately, or it would not be read out.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={editLabel}
      aria-valuetext={value}
      onPress={onEdit}
      style={({ pressed }) => [row, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingVertical: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  label: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
  value: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
});
