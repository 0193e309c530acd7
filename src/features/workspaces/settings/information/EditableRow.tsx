/*
 * Draws a labelled text field with a cancel and a save button. It keeps no text of its own: each
 * keystroke goes out through `onChange` and has to come back as `value`. The caller also decides
 * when the row closes, so a failed save can leave it open with the text intact.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { growingField } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

type Props = {
  label: string;
  value: string;
  placeholder: string;
  /**
   * A limit for typing, raised to the current length if the text is already longer. With a limit
   * of 1000 and a stored text of 1200 characters, the field allows 1200; after cutting it to 1100
   * it allows 1100, and so on down to 1000.
   */
  maxLength: number;
  multiline?: boolean;
  /**
   * Disables both buttons while a change is being sent. The field itself stays editable, so the
   * text can differ from the one sent by the time the answer arrives.
   */
  working: boolean;
  onChange: (text: string) => void;
  onCancel: () => void;
  /**
   * Called by the button and, in a single-line field, by the keyboard's done key. In a multiline
   * field the return key has to insert a line break, so only the button saves there.
   */
  onSave: () => void;
};

/** Takes the place of an `InfoRow` while its value is edited. */
export function EditableRow(props: Props) {
  const { label, value, placeholder, maxLength, multiline = false, working } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, { borderBottomColor: colors.primary }]}>
      <View style={styles.texts}>
        <Text style={[styles.label, { color: colors.primary }]}>{label}</Text>
        <TextInput
          autoFocus
          accessibilityLabel={label}
          value={value}
          placeholder={placeholder}
          placeholderTextColor={colors.subtleText}
          // A longer stored text isn't cut.
          maxLength={Math.max(maxLength, value.length)}
          multiline={multiline}
          returnKeyType={multiline ? 'default' : 'done'}
          onChangeText={props.onChange}
          onSubmitEditing={multiline ? undefined : props.onSave}
          style={[styles.field, multiline && styles.tall, multiline && growingField, { color: colors.text }]}
        />
      </View>
      <HeaderButton
        icon="close"
        label={t('workspaceSettings.actions.cancel')}
        color={colors.muted}
        disabled={working}
        onPress={props.onCancel}
      />
      <HeaderButton
        icon="checkmark"
        label={t('workspaceTeams.form.save')}
        color={colors.primary}
        disabled={working}
        onPress={props.onSave}
      />
    </View>
  );
}

/**
 * The multiline minimum of 42 is two lines of 21.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    paddingVertical: spacing.sm,
    borderBottomWidth: 1,
  },
  texts: { flex: 1, gap: 2 },
  label: { fontFamily: fonts.medium, fontSize: 12.5, lineHeight: 17 },
  field: {
    padding: 0,
    fontFamily: fonts.medium,
    fontSize: 15,
    lineHeight: 21,
  },
  tall: { minHeight: 42, textAlignVertical: 'top' },
});
