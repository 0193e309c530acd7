import { StyleSheet, TextInput } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { growingField } from '@/ui/widgets';

const MAX_LENGTH = 1000;

type Props = {
  value: string;
  onChange: (text: string) => void;
  placeholder: string;
  /** Marks the note of a change request. */
  isWarning?: boolean;
  busy?: boolean;
};

/** The note that goes with a review. It takes the focus. */
export function ReviewNoteField({ value, onChange, placeholder, isWarning = false, busy = false }: Props) {
  const { colors } = useAppTheme();
  return (
    <TextInput
      autoFocus
      multiline
      editable={!busy}
      maxLength={MAX_LENGTH}
      value={value}
      onChangeText={onChange}
      placeholder={placeholder}
      placeholderTextColor={colors.subtleText}
      accessibilityLabel={placeholder}
      textAlignVertical="top"
      style={[
        styles.field,
        growingField,
        {
          color: colors.text,
          backgroundColor: colors.bg,
          borderColor: isWarning ? colors.danger : colors.border,
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 76,
    maxHeight: 160,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
    fontFamily: fonts.regular,
    fontSize: 15,
    lineHeight: 21,
  },
});
