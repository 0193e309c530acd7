/*
 * Draws one pressable row of the link picker: an icon for the type, the item's name, the place it
 * belongs to now, and a link icon that gives way to a spinner during a move. It keeps no state.
 * The parent says through `linking` and `disabled` how far a move has got, and hears of a press
 * through `onPress`.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { LinkedType } from '../rules/linked-entries';
import { type Candidate, nameOf, placeOf } from './rules/candidates';

/**
 * `linking` marks the row being moved, `disabled` blocks presses. With both set the row keeps its
 * full opacity beside the spinner; with `disabled` alone it fades to 0.5.
 */
type Props = { type: LinkedType; item: Candidate; linking: boolean; disabled: boolean; onPress: () => void };

export function CandidateRow({ type, item, linking, disabled, onPress }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Used when `nameOf` returns an empty string, so an item without title and file name still has a
  // label.
  const untitled = t(type === 'note' ? 'taskLinks.untitledNote' : 'taskLinks.untitledChecklist');
  // Empty if the item has neither a project name nor a workspace name. The second line of text is
  // then left out.
  const place = placeOf(item);
  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={linking}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderBottomColor: colors.borderSoft },
        pressed && styles.pressed,
        disabled && !linking && styles.disabled,
      ]}
    >
      <Ionicons
        name={type === 'note' ? 'document-text-outline' : 'checkbox-outline'}
        size={20}
        color={type === 'note' ? colors.warning : colors.success}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {nameOf(item) || untitled}
        </Text>
        {place !== '' && (
          <Text numberOfLines={1} style={[styles.place, { color: colors.muted }]}>
            {place}
          </Text>
        )}
      </View>
      {linking ? (
        <ActivityIndicator size="small" color={colors.primary} />
      ) : (
        <Ionicons name="link-outline" size={18} color={colors.primary} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.5 },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  place: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
});
