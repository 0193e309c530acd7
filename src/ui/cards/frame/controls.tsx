/*
 * Controls that lie over a card: a star that unpins it, a button that opens its menu, and a badge
 * that marks it as selected. They are positioned absolutely, so they take no room in the layout
 * and hang on the corners of whatever parent holds them. Their `zIndex` rises from star to menu
 * button to badge, which decides what is on top where they meet. None of them keeps state: what
 * they show comes from props, and presses go back through `onPress`.
 */
import { BlurView } from 'expo-blur';
import { useRef } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { type AnchorRect, measureAnchor } from '@/ui/anchor';
import { Ionicons } from '@/ui/icons';
import { radius } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { faceColor } from './look';
import { SoftPin } from './SoftPin';

export function PinStar({ onPress }: { onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Sabitlemeyi kaldır"
      hitSlop={6}
      style={styles.pin}
      onPress={() => {
        hapticFeedback.selection();
        onPress();
      }}
    >
      <SoftPin size={23} />
    </Pressable>
  );
}

type MenuButtonProps = { open: boolean; color: string; onPress: (anchor: AnchorRect | null) => void };

export function MenuButton({ open, color, onPress }: MenuButtonProps) {
  const button = useRef<HostInstance>(null);
  const openMenu = async () => {
    // With the menu open nothing is measured or reported, so the caller may treat each call of
    // `onPress` as a request to open.
    if (open) return;
    hapticFeedback.light();
    // The button's place is measured at the press, since the card may have moved since it was
    // drawn. The caller has to cope with null.
    onPress(await measureAnchor(button.current));
  };
  return (
    <Pressable
      ref={button}
      accessibilityRole="button"
      accessibilityLabel="Kart seçenekleri"
      aria-expanded={open}
      style={[styles.menu, open && styles.menuOpen]}
      onPress={() => void openMenu()}
    >
      <Ionicons name={open ? 'close' : 'ellipsis-vertical'} size={18} color={color} />
    </Pressable>
  );
}

type BadgeProps = { isDark: boolean; color: string; iconColor: string };

/**
 * The blur is the first child and so lies under the check mark. The border has the colour of the
 * card's face, which makes the badge look cut out of the card.
 */
export function SelectionBadge({ isDark, color, iconColor }: BadgeProps) {
  return (
    <View style={[styles.badge, { backgroundColor: color, borderColor: faceColor(isDark) }]}>
      <BlurView intensity={35} tint={isDark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
      <Ionicons name="checkmark" size={17} color={iconColor} />
    </View>
  );
}

const styles = StyleSheet.create({
  pin: {
    position: 'absolute',
    top: -4,
    right: 4,
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 8,
  },
  menu: {
    position: 'absolute',
    right: 2,
    bottom: 3,
    width: 34,
    height: 34,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 10,
  },
  menuOpen: { backgroundColor: 'rgba(41, 67, 74, 0.08)' },
  badge: {
    position: 'absolute',
    top: 31,
    right: -6,
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 2.5,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 12,
    pointerEvents: 'none',
  },
});
