/*
 * Animates one entry between the menu button and its place on the arc. Two shared values drive it:
 * progress for the flight and presence for the dimming. The entry stays mounted while the menu is
 * closed so that it can fly back, which is why open must also switch off its touches, its focus
 * and its visibility to screen readers.
 */
import { useEffect } from 'react';
import { Pressable } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { AllNotesIcon } from '@/ui/brand';
import { Ionicons } from '@/ui/icons';
import { BadgeCount } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';
import { arcOffset, RADIAL_ITEM_INSET } from './arc';
import type { RadialMenuEntry } from './entries';

const OPENING = { duration: 220, easing: Easing.out(Easing.cubic) };
const CLOSING = { duration: 150 };
const DIMMED = 0.28;

type Props = {
  item: RadialMenuEntry;
  index: number;
  count: number;
  badge?: number;
  open: boolean;
  /** Another entry's column is open. */
  dimmed: boolean;
  bottomInset: number;
  label: string;
  onPress: () => void;
};

/** An entry of the menu: it flies out from behind the menu button, and back. */
export function RadialItem({
  item,
  index,
  count,
  badge = 0,
  open,
  dimmed,
  bottomInset,
  label,
  onPress,
}: Props) {
  const { palette, styles } = useHomeLook();
  const progress = useSharedValue(0);
  // Separate from progress, so that dimming fades an entry without moving it. Dimmed entries still
  // take presses, as only open decides that.
  const presence = useSharedValue(1);
  useEffect(() => {
    // Opening starts with the first entry, closing with the last. With five entries, index 4 opens
    // after 80 ms and closes at once, while index 0 opens at once and closes after 48 ms.
    const delay = open ? 20 * index : 12 * (count - 1 - index);
    progress.set(withDelay(delay, withTiming(open ? 1 : 0, open ? OPENING : CLOSING)));
  }, [open, index, count, progress]);
  useEffect(() => presence.set(withTiming(dimmed ? DIMMED : 1, { duration: 180 })), [dimmed, presence]);

  const { dx, dy } = arcOffset(index, count);
  // At progress 0 the entry is invisible and unshifted at scale 0.85; at 1 it has the full offset
  // and scale. Opacity is a product, so both animations may overlap: half open and fully dimmed
  // gives 0.5 × 0.28 = 0.14.
  const flying = useAnimatedStyle(() => ({
    opacity: progress.get() * presence.get(),
    transform: [
      { translateX: progress.get() * dx },
      { translateY: progress.get() * dy },
      { scale: 0.85 + 0.15 * progress.get() },
    ],
  }));
  return (
    <Animated.View
      aria-hidden={!open}
      style={[
        styles.radialItem,
        { bottom: bottomInset + RADIAL_ITEM_INSET, pointerEvents: open ? 'auto' : 'none' },
        flying,
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={badge > 0 ? `${label}, ${badge}` : label}
        focusable={open}
        hitSlop={4}
        onPress={onPress}
        style={({ pressed }) => [
          styles.radialIcon,
          item.primary && styles.radialIconPrimary,
          pressed && styles.radialIconPressed,
        ]}
      >
        {item.key === 'all' ? (
          <AllNotesIcon size={18} color={palette.text} />
        ) : (
          <Ionicons
            name={item.icon}
            size={item.primary ? 22 : 18}
            color={item.primary ? palette.onAccent : palette.text}
          />
        )}
        {badge > 0 && <BadgeCount count={badge} style={[styles.radialBadge, styles.radialBadgeText]} />}
      </Pressable>
    </Animated.View>
  );
}
