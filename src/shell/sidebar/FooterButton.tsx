import { Pressable, StyleSheet, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { componentTokens, fonts, spacing, useAppTheme } from '@/ui/theme';
import { BadgeCount, FittedText } from '@/ui/widgets';
import { isCount } from './CountBadge';

type Props = {
  label: string;
  icon: { normal: IconName; active: IconName };
  active: boolean;
  count?: number;
  onPress: () => void;
};

export function FooterButton({ label, icon, active, count, onPress }: Props) {
  const { colors } = useAppTheme();
  const color = active ? colors.primary : colors.muted;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isCount(count) ? `${label}, ${count}` : label}
      aria-selected={active}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { backgroundColor: colors.surfaceSoft }]}
    >
      <Ionicons name={active ? icon.active : icon.normal} size={19} color={color} />
      <FittedText style={[styles.label, { color }, active && styles.activeLabel]}>{label}</FittedText>
      {isCount(count) && (
        <View style={[styles.bubble, { backgroundColor: colors.danger, borderColor: colors.card }]}>
          <BadgeCount count={count} style={styles.count} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: componentTokens.actionRadius,
  },
  // A long word may reach beyond its button: the words beside it are short.
  label: {
    marginHorizontal: -spacing.sm,
    maxWidth: '140%',
    fontFamily: fonts.medium,
    fontSize: 8,
    lineHeight: 11,
  },
  activeLabel: { fontFamily: fonts.bold },
  bubble: {
    position: 'absolute',
    top: 4,
    left: '52%',
    minWidth: 17,
    height: 17,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.xs,
    borderRadius: 9,
    borderWidth: 1.5,
  },
  count: { color: '#FFFFFF', fontFamily: fonts.bold, fontSize: 10, lineHeight: 12 },
});
