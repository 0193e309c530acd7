import type { ReactNode, Ref } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';
import { BadgeCount } from '@/ui/widgets';

type Props = {
  ref?: Ref<HostInstance>;
  label: string;
  isExpanded?: boolean;
  /** Shown only if it is greater than 0. */
  badge?: number;
  badgeLook?: 'pill' | 'plain';
  onPress: () => void;
  children: ReactNode;
};

// Not to the left: there the next button begins at once.
const HIT = { top: 6, bottom: 6, right: 3 };

/** One of the small buttons at the right end of a task's row. */
export function RowButton({
  ref,
  label,
  isExpanded,
  badge = 0,
  badgeLook = 'pill',
  onPress,
  children,
}: Props) {
  const { colors } = useAppTheme();
  const isPill = badgeLook === 'pill';
  const pill = { backgroundColor: colors.muted, borderColor: colors.bg };
  return (
    <Pressable
      ref={ref}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-expanded={isExpanded}
      hitSlop={HIT}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {children}
      {badge > 0 && (
        <View style={[styles.badge, isPill ? [styles.pill, pill] : styles.plain]}>
          <BadgeCount
            count={badge}
            style={[styles.count, { color: isPill ? colors.surface : colors.primary }]}
          />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 26, height: 32, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.65 },
  badge: { position: 'absolute', top: 0, pointerEvents: 'none' },
  plain: { left: 17 },
  pill: {
    right: -3,
    minWidth: 15,
    height: 15,
    paddingHorizontal: 2,
    borderRadius: 8,
    borderWidth: 1.5,
    alignItems: 'center',
  },
  count: { fontFamily: fonts.bold, fontSize: 8.5, lineHeight: 12 },
});
