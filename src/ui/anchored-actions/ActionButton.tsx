import type { ComponentType } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { FittedText } from '@/ui/widgets/FittedText';
import { type IconName, Ionicons } from '../icons';
import { fonts, radius, spacing, useAppTheme } from '../theme';
import { BUTTON_HEIGHT } from './placement';

export type HeaderAction = {
  /** "chat", "archive" and "delete" have a look of their own. */
  key: string;
  title: string;
  /** A component draws an icon that the icon font lacks. */
  icon: IconName | ComponentType<{ size: number; color: string }>;
  color: string;
  titleColor?: string;
  visible?: boolean;
  disabled?: boolean;
  loading?: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
};

const REVERSED = ['chat', 'archive', 'delete'];

export function ActionButton({ action, width }: { action: HeaderAction; width: number }) {
  const { colors, isDark } = useAppTheme();
  const { title, icon: Icon, color, titleColor, disabled = false, loading = false } = action;
  const isReversed = REVERSED.includes(action.key);
  const shadow = isReversed ? (isDark ? 0.16 : 0.05) : isDark ? 0.24 : 0.1;
  const ground = isReversed
    ? { backgroundColor: colors.selected, borderColor: colors.primarySurface }
    : { backgroundColor: colors.selectedSoft, borderColor: colors.selectedSoft };
  // The dark theme's icons are light, so they need a dark background.
  const paper = isDark ? colors.primarySurface : colors.fabIcon;
  const box = isReversed
    ? { backgroundColor: paper, borderWidth: StyleSheet.hairlineWidth }
    : { backgroundColor: colors.selected, borderWidth: 1 };

  return (
    <Pressable
      accessibilityRole="menuitem"
      accessibilityLabel={action.accessibilityLabel ?? title}
      aria-busy={loading}
      disabled={disabled}
      onPress={action.onPress}
      style={({ pressed }) => [
        styles.button,
        ground,
        { width, boxShadow: `0px 1px 3px rgba(0, 0, 0, ${shadow})` },
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <View style={[styles.iconBox, { borderColor: colors.primarySurface }, box]}>
        {loading ? (
          <ActivityIndicator size="small" color={color} />
        ) : typeof Icon === 'string' ? (
          <Ionicons name={Icon} size={17} color={color} />
        ) : (
          <Icon size={17} color={color} />
        )}
      </View>
      <FittedText
        // Several words take two lines; a single long one shrinks.
        numberOfLines={title.includes(' ') ? 2 : 1}
        minimumFontScale={0.7}
        style={[styles.title, { color: titleColor ?? colors.text }]}
      >
        {title}
      </FittedText>
      <Ionicons name="chevron-forward" size={14} color={colors.muted} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: BUTTON_HEIGHT,
    paddingHorizontal: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.5 },
  iconBox: { width: 26, height: 26, borderRadius: radius.sm, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, fontFamily: fonts.semibold, fontSize: 13, lineHeight: 16, letterSpacing: 0.1 },
});
