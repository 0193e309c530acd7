import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '../theme';

type Props = Omit<TextInputProps, 'style'> & {
  /** For screen readers. */
  label: string;
  /** If set, the field takes several lines and is at least this high. */
  minHeight?: number;
};

/** A field with a border around it. */
export function TextField({ label, minHeight, ...field }: Props) {
  const { colors } = useAppTheme();
  return (
    <TextInput
      accessibilityLabel={label}
      placeholderTextColor={colors.subtleText}
      multiline={minHeight !== undefined}
      {...field}
      style={[
        styles.field,
        { color: colors.text, borderColor: colors.border, backgroundColor: colors.bg },
        minHeight !== undefined && [styles.several, { minHeight }],
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    borderWidth: 1,
    fontFamily: fonts.medium,
    fontSize: 15,
  },
  several: { paddingVertical: spacing.md, textAlignVertical: 'top', lineHeight: 21 },
});
