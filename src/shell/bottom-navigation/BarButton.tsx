import type { RefObject } from 'react';
import { type GestureResponderEvent, type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { appLeft } from '@/platform/browser';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, useAppTheme } from '@/ui/theme';
import { BadgeCount } from '@/ui/widgets';
import type { BarLayout } from './layout';

export type BarEntry = {
  key: string;
  icon: IconName;
  activeIcon?: IconName;
  active: boolean;
  badgeCount?: number;
  accessibilityLabel: string;
  accessibilityHint?: string;
  /** For buttons that open a menu. */
  expanded?: boolean;
  disabled?: boolean;
  /** Where the button lies, for a menu that opens at it. */
  anchor?: RefObject<HostInstance | null>;
  onPress: (touchX: number) => void;
  onLongPress?: (touchX: number) => void;
};

const touchX = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageX - appLeft();

export function BarButton({ entry, layout }: { entry: BarEntry; layout: BarLayout }) {
  const { colors } = useAppTheme();
  const { key, icon, activeIcon, active, badgeCount, expanded, disabled, onPress, onLongPress } = entry;
  const isCreate = key === '__create';
  const color = active ? colors.primary : colors.muted;
  return (
    <Pressable
      ref={entry.anchor}
      accessibilityRole="button"
      accessibilityLabel={entry.accessibilityLabel}
      accessibilityHint={entry.accessibilityHint}
      aria-selected={active}
      aria-expanded={expanded}
      disabled={disabled}
      delayLongPress={350}
      onPress={(event) => onPress(touchX(event))}
      onLongPress={onLongPress && ((event) => onLongPress(touchX(event)))}
      style={({ pressed }) => [
        styles.button,
        layout.compact && styles.compactButton,
        layout.scrolls ? styles.fixedButton : styles.sharingButton,
        pressed && styles.pressed,
      ]}
    >
      {isCreate ? (
        <View style={[styles.create, { height: layout.createHeight, backgroundColor: colors.primary }]}>
          <Ionicons name={icon} size={layout.compact ? 24 : 26} color={onPrimary(colors)} />
        </View>
      ) : (
        <View
          style={[
            styles.iconBox,
            layout.compact && styles.compactIconBox,
            active && { backgroundColor: colors.selected },
          ]}
        >
          <Ionicons name={(active && activeIcon) || icon} size={layout.glyphSize} color={color} />
          {badgeCount !== undefined && (
            <BadgeCount count={badgeCount} style={[styles.badge, { color, fontSize: layout.badgeSize }]} />
          )}
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  compactButton: { paddingHorizontal: 1 },
  sharingButton: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  fixedButton: { width: 64 },
  pressed: { opacity: 0.7 },
  iconBox: { width: 46, height: 44, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  compactIconBox: { width: 42, height: 42, borderRadius: radius.md },
  badge: {
    position: 'absolute',
    top: 2,
    right: 3,
    minWidth: 12,
    fontFamily: fonts.extrabold,
    lineHeight: 12,
    textAlign: 'center',
  },
  create: { width: 44, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
});
