import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { componentTokens, fonts, spacing, useAppTheme } from '@/ui/theme';
import { CountBadge } from './CountBadge';
import type { SidebarMetrics } from './metrics';

type Props = {
  label: string;
  accessibilityLabel?: string;
  icon: { normal: IconName; active: IconName } | ((look: { size: number; color: string }) => ReactNode);
  active: boolean;
  /** What is highlighted while the row is active. Start pages and workspaces highlight the whole row. */
  marks: 'row' | 'icon';
  count?: number;
  metrics: SidebarMetrics;
  onPress: () => void;
};

export function SidebarRow({
  label,
  accessibilityLabel,
  icon,
  active,
  marks,
  count,
  metrics,
  onPress,
}: Props) {
  const { colors } = useAppTheme();
  const { rowHeight, rowGap, fontSize, lineHeight, iconSize, iconBox } = metrics;
  const color = active ? colors.primary : colors.muted;
  const mark = active && { backgroundColor: colors.selected };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? label}
      aria-selected={active}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { minHeight: rowHeight, marginBottom: 1 + rowGap },
        marks === 'row' && mark,
        pressed && { backgroundColor: colors.surfaceSoft },
      ]}
    >
      <View style={[styles.iconBox, { width: iconBox, height: iconBox }, marks === 'icon' && mark]}>
        {typeof icon === 'function' ? (
          icon({ size: iconSize, color })
        ) : (
          <Ionicons name={active ? icon.active : icon.normal} size={iconSize} color={color} />
        )}
      </View>
      <Text
        numberOfLines={1}
        style={[
          styles.label,
          { color, fontSize, lineHeight },
          marks === 'icon' && active && styles.selectedLabel,
        ]}
      >
        {label}
      </Text>
      <CountBadge count={count} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.sm,
    borderRadius: componentTokens.actionRadius,
  },
  iconBox: {
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: spacing.sm,
    borderRadius: componentTokens.actionRadius,
  },
  label: { flex: 1, fontFamily: fonts.semibold },
  selectedLabel: { fontFamily: fonts.bold },
});
