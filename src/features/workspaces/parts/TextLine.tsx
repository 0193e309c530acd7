import type { ReactNode } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

type Props = TextInputProps & {
  icon: IconName;
  placeholder: string;
  /** After the text. */
  children?: ReactNode;
};

/** A one-line field without autocorrection, for addresses and searches. */
export function TextLine({ icon, children, ...field }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.line, { borderColor: colors.border, backgroundColor: colors.surface }]}>
      <Ionicons name={icon} size={19} color={colors.muted} />
      <TextInput
        autoCapitalize="none"
        autoCorrect={false}
        accessibilityLabel={field.placeholder}
        placeholderTextColor={colors.subtleText}
        {...field}
        style={[styles.field, { color: colors.text }]}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 48,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    borderWidth: 1,
  },
  field: {
    flex: 1,
    minWidth: 0,
    fontFamily: fonts.regular,
    fontSize: 15,
  },
});
