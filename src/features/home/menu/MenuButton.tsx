/*
 * Draws the round button that opens the menu, closes it or leads back from a column. It keeps no
 * state except the rotation: open and stage come from the parent, and a press is only reported
 * through onPress.
 */
import { useEffect } from 'react';
import { Pressable } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Rect } from 'react-native-svg';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';
import { MENU_BUTTON_OFFSET } from './arc';
import type { MenuStage } from './entries';

/**
 * Angles around the centre (12, 12) of the view box. The spacing must equal the turn made on
 * opening: after 60 degrees the petal at 0 stands where 60 was, and the one at 300 reaches 360,
 * which is 0 again.
 */
const PETALS = [0, 60, 120, 180, 240, 300];
const TURN = { duration: 320, easing: Easing.out(Easing.cubic) };

type Props = { open: boolean; stage: MenuStage; bottomInset: number; onPress: () => void };

export function MenuButton({ open, stage, bottomInset, onPress }: Props) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  // Both conditions count: an open menu in its main stage still shows the petals and is labelled
  // as closing.
  const leadsBack = open && stage !== 'main';
  // Kept here, as the petals unmount while the arrow is shown: they come back with the same rotation.
  const rotation = useSharedValue(0);
  // The animation starts from the current angle, so a press in the middle of a turn reverses it
  // without a jump.
  useEffect(() => rotation.set(withTiming(open ? 60 : 0, TURN)), [open, rotation]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${rotation.get()}deg` }] }));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(leadsBack ? 'home.nav.back' : open ? 'home.nav.closeMenu' : 'home.nav.menu')}
      aria-expanded={open}
      onPress={onPress}
      style={({ pressed }) => [
        styles.menuButton,
        { bottom: bottomInset + MENU_BUTTON_OFFSET },
        pressed && styles.menuButtonPressed,
      ]}
    >
      {leadsBack ? (
        <Ionicons name="arrow-back" size={24} color={palette.onAccent} />
      ) : (
        <Animated.View style={turned}>
          <Petals color={palette.onAccent} />
        </Animated.View>
      )}
    </Pressable>
  );
}

/** The menu's icon. After its rotation by 60 degrees it looks as before: only the movement is seen. */
const Petals = ({ color }: { color: string }) => (
  <Svg width={28} height={28} viewBox="0 0 24 24">
    {PETALS.map((angle) => (
      <Rect
        key={angle}
        x={9.2}
        y={1.6}
        width={5.6}
        height={5.6}
        rx={1.8}
        fill={color}
        transform={`rotate(${angle} 12 12)`}
      />
    ))}
  </Svg>
);
