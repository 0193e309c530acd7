import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import type { ResourceInfoAction, ResourceInfoButton } from './types';

export function InfoActions({ actions }: { actions: readonly ResourceInfoAction[] }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.actions, { borderTopColor: colors.border }]}>
      {actions.map(({ key, icon, label, onPress }) => (
        <Pressable
          key={key ?? label}
          accessibilityRole="button"
          accessibilityLabel={label}
          onPress={onPress}
          style={({ pressed }) => [styles.action, pressed && styles.pressedAction]}
        >
          <Ionicons name={icon} size={19} color={colors.primary} />
          <Text style={[styles.actionLabel, { color: colors.text }]}>{label}</Text>
          <Ionicons name="chevron-forward" size={17} color={colors.subtleText} />
        </Pressable>
      ))}
    </View>
  );
}

const toneColor = (tone: string | undefined, colors: ColorPalette) =>
  tone === 'danger' || tone === 'warning' ? colors[tone] : colors.primary;

export function InfoButtons({ buttons }: { buttons: readonly ResourceInfoButton[] }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.buttons, { borderTopColor: colors.border }]}>
      {buttons.map(({ key, icon, label, tone, onPress }) => {
        const color = toneColor(tone, colors);
        return (
          <Pressable
            key={key ?? label}
            accessibilityRole="button"
            accessibilityLabel={label}
            onPress={onPress}
            style={({ pressed }) => [
              styles.button,
              { borderColor: `${color}55`, backgroundColor: `${color}14` },
              pressed && styles.pressedButton,
            ]}
          >
            <Ionicons name={icon} size={18} color={color} />
            <FittedText style={[styles.buttonLabel, { color }]}>{label}</FittedText>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { paddingHorizontal: spacing.lg, borderTopWidth: StyleSheet.hairlineWidth },
  action: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  pressedAction: { opacity: 0.6 },
  actionLabel: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  buttons: {
    paddingTop: spacing.md,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    gap: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {
    flex: 1,
    minHeight: 46,
    paddingHorizontal: spacing.xs,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 14,
  },
  pressedButton: { opacity: 0.7 },
  buttonLabel: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
});
