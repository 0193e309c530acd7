/*
 * Shows the footer with the cancel and save buttons and up to two messages above them. It decides
 * nothing about saving itself: the parent passes the state in as props and gets the presses back.
 * While a save is running both buttons are disabled, so it can't be started twice or cancelled
 * from here.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fonts, onPrimary, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  /** `notice` and `error` stand above the buttons, where they are seen without scrolling. */
  notice: string;
  /**
   * An empty string means that there is no message, and then no line is rendered, so the footer's
   * gap isn't added for it. The same holds for `notice`.
   */
  error: string;
  saving: boolean;
  /**
   * False blocks only the save button; cancelling stays possible with a draft that can't be saved.
   */
  canSave: boolean;
  onCancel: () => void;
  onSave: () => void;
};

export function SaveActions({ notice, error, saving, canSave, onCancel, onSave }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Covers the save button alone, for example when a colour is incomplete. The cancel button looks
  // at `saving` only.
  const disabled = saving || !canSave;
  return (
    <View style={[styles.footer, { borderColor: colors.borderSoft }]}>
      {notice !== '' && <Text style={[styles.note, { color: colors.muted }]}>{notice}</Text>}
      {error !== '' && (
        <Text
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          style={[styles.note, { color: colors.danger }]}
        >
          {error}
        </Text>
      )}
      <View style={styles.row}>
        <Pressable
          accessibilityRole="button"
          disabled={saving}
          onPress={onCancel}
          style={[styles.button, { backgroundColor: colors.selectedSoft }]}
        >
          <Text style={[styles.label, { color: colors.text }]}>{t('common.cancel')}</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          aria-busy={saving}
          disabled={disabled}
          onPress={onSave}
          style={[
            styles.button,
            styles.save,
            { backgroundColor: colors.primary },
            disabled && styles.disabled,
          ]}
        >
          <Text style={[styles.label, { color: onPrimary(colors) }]}>
            {t(`projectCardAppearance.${saving ? 'saving' : 'save'}`)}
          </Text>
        </Pressable>
      </View>
    </View>
  );
}

/**
 * `save` has to follow `button` in the style list, or its flex of 2 would lose to the 1 there. It
 * makes the save button twice as wide as the other: in a row of 310, the gap of 10 leaves 300,
 * split into 100 and 200.
 */
const styles = StyleSheet.create({
  footer: { gap: 10, paddingHorizontal: 20, paddingTop: spacing.md, borderTopWidth: 1 },
  note: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  row: { flexDirection: 'row', gap: 10 },
  button: {
    flex: 1,
    minHeight: 48,
    paddingHorizontal: spacing.md,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
  save: { flex: 2 },
  label: { fontFamily: fonts.bold, fontSize: 15, textAlign: 'center' },
  disabled: { opacity: 0.45 },
});
