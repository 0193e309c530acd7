import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  icon: IconName;
  title: string;
  hint?: string;
  /** If set, the whole row is a button. */
  onPress?: () => void;
  disabled?: boolean;
  leadsOn?: boolean;
  isDangerous?: boolean;
  /** The last one has no line below it. */
  isLast?: boolean;
  /** The control on the right. */
  children?: ReactNode;
};

export function PreferenceRow(props: Props) {
  const { icon, title, hint, onPress, disabled, leadsOn, isDangerous, isLast, children } = props;
  const { colors } = useAppTheme();
  const line = !isLast && { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.border };
  const content = (
    <>
      <View style={[styles.badge, { backgroundColor: colors.selected }]}>
        <Ionicons name={icon} size={19} color={isDangerous ? colors.danger : colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: isDangerous ? colors.danger : colors.text }]}>{title}</Text>
        {hint !== undefined && <Text style={[styles.hint, { color: colors.muted }]}>{hint}</Text>}
      </View>
      {children && <View style={styles.control}>{children}</View>}
      {leadsOn && <Ionicons name="chevron-forward" size={18} color={colors.muted} />}
    </>
  );
  if (!onPress) return <View style={[styles.row, line]}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, line, pressed && styles.pressed]}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 62,
    paddingVertical: spacing.sm,
  },
  pressed: { opacity: 0.6 },
  badge: {
    width: 36,
    height: 36,
    marginRight: 4,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Enough for the longest word. A control that leaves less room wraps below the texts. With a `flexBasis` it
  // wouldn't on a phone, which takes the only flexible child of a row for 0 wide.
  texts: { flex: 1, minWidth: 76, gap: 2 },
  control: { maxWidth: '100%', marginLeft: 'auto' },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 20 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
