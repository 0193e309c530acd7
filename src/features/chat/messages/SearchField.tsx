/*
 * Draws a one-line search box that keeps no text of its own. Typing and the clear button both
 * report through `onChange`, and the box shows a change only once the parent passes it back as
 * `value`.
 */
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

type Props = Pick<TextInputProps, 'autoCapitalize'> & {
  value: string;
  /**
   * Serves as placeholder and as accessibility label, so that a screen reader still has a name for
   * the field once typed text hides the placeholder.
   */
  label: string;
  /** Label of the button that empties the field. Without a label there is no button. */
  clearLabel?: string;
  /**
   * Gets the whole new text, not just the change. The clear button sends an empty string.
   */
  onChange: (text: string) => void;
};

/** Narrows the list beneath it. */
export function SearchField({ value, label, clearLabel, onChange, autoCapitalize }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.box, { backgroundColor: colors.surfaceSoft }]}>
      <Ionicons name="search" size={17} color={colors.muted} />
      <TextInput
        value={value}
        onChangeText={onChange}
        placeholder={label}
        placeholderTextColor={colors.muted}
        accessibilityLabel={label}
        returnKeyType="search"
        autoCapitalize={autoCapitalize}
        style={[styles.field, { color: colors.text }]}
      />
      {clearLabel && value !== '' && (
        <HeaderButton
          icon="close-circle"
          label={clearLabel}
          iconSize={17}
          color={colors.muted}
          onPress={() => onChange('')}
        />
      )}
    </View>
  );
}

/**
 * The input takes the width left by the icon and the button, so it narrows when the button appears
 * with the first character.
 */
const styles = StyleSheet.create({
  box: {
    height: 42,
    marginHorizontal: spacing.lg,
    marginVertical: spacing.sm,
    paddingLeft: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: radius.md,
  },
  field: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    fontFamily: fonts.regular,
    fontSize: 14,
  },
});
