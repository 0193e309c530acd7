/*
 * Draws the two buttons at the foot of the form, Cancel and Save, and keeps them clear of the
 * screen's bottom edge. Saving is started and tracked by the parent; `isSaving` comes back down,
 * disables both buttons, so that a second tap can't start another save, and swaps the Save label
 * for a spinner.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = { isSaving: boolean; onCancel: () => void; onSave: () => void };

export function SheetFooter({ isSaving, onCancel, onSave }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  // The selector picks out visibility alone, so other keyboard changes, such as its height,
  // needn't render the footer again.
  const isKeyboardShown = useKeyboardState(({ isVisible }) => isVisible);
  const ink = onPrimary(colors);
  // With the keyboard up, the bottom inset lies behind it and would only add a gap. Otherwise the
  // larger value counts: an inset of 34 gives 34, an inset of 0 still gives 12.
  const paddingBottom = isKeyboardShown ? 12 : Math.max(bottom, 12);
  return (
    <View style={[styles.footer, { paddingBottom, borderColor: colors.border }]}>
      <Pressable
        accessibilityRole="button"
        disabled={isSaving}
        onPress={onCancel}
        style={[styles.button, { backgroundColor: colors.surfaceSoft }]}
      >
        <Text style={[styles.label, { color: colors.text }]}>{t('common.cancel')}</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('remindersPage.form.save')}
        aria-busy={isSaving}
        disabled={isSaving}
        onPress={onSave}
        style={[styles.button, { backgroundColor: colors.primary }, isSaving && styles.busy]}
      >
        {isSaving ? (
          <ActivityIndicator size="small" color={ink} />
        ) : (
          <>
            <Ionicons name="checkmark" size={18} color={ink} />
            <Text style={[styles.label, { color: ink }]}>{t('remindersPage.form.save')}</Text>
          </>
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: {
    paddingTop: spacing.md,
    paddingHorizontal: 20,
    flexDirection: 'row',
    gap: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderRadius: radius.lg,
  },
  busy: { opacity: 0.65 },
  label: { fontFamily: fonts.bold, fontSize: 14.5 },
});
