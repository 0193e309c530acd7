/*
 * Builds the frame in layers: the glow at the bottom, then a pressable surface with face, label
 * and content, and over it the star, menu button and selection badge. These controls are siblings
 * of the surface, not its children, so they are not part of its press area. The measured layout
 * size is the one state kept here, and it feeds both drawings, which need real numbers where the
 * styles use percentages. Everything else, such as whether the menu is open or the card is
 * selected, comes from the caller.
 */
import { type ReactNode, useState } from 'react';
import {
  type GestureResponderEvent,
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import Animated from 'react-native-reanimated';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import type { AnchorRect } from '@/ui/anchor';
import { fonts, spacing } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { CardFace } from './CardFace';
import { MenuButton, PinStar, SelectionBadge } from './controls';
import { DynamicGradientGlow } from './DynamicGradientGlow';
import { CARD_RADIUS, type Size } from './geometry';
import { type FolderCardVariant, faceColor, frameLook } from './look';
import { usePressScale } from './usePressScale';

export type FolderCardProps = {
  /** Decides the colour of the label. */
  variant?: FolderCardVariant;
  isDark?: boolean;
  /** Adds a second shadow, in the main colour. */
  standsOut?: boolean;
  /** Somebody else owns the item. */
  assigned?: boolean;
  assignedLabel?: string | null;
  scopeLabel?: string | null;
  pinned?: boolean;
  showPin?: boolean;
  onTogglePin?: () => void;
  selected?: boolean;
  highlightColor?: string;
  selectedIconColor?: string;
  menuOpen?: boolean;
  showMenu?: boolean;
  /** Gets null when the button can't be measured. */
  onMenuPress?: (anchor: AnchorRect | null) => void;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  cardAppearance?: WorkspaceCardAppearance | null;
  /** As high as its content, in place of the fixed height. */
  autoHeight?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/**
 * Serves as the fixed height and also as the first guess for both sides before the card has been
 * measured.
 */
const CARD_HEIGHT = 180;
const ASSIGNED_GLOW: readonly string[] = ['#000000'];

/** The frame of every card in a grid: its face, its decoration and the controls that all cards share. */
export function FolderCard(props: FolderCardProps) {
  const {
    variant = 'project',
    isDark = false,
    assigned = false,
    menuOpen = false,
    autoHeight = false,
  } = props;
  const { cardAppearance = null, onPress, onLongPress, onTogglePin, onMenuPress } = props;
  // True by default, but not enough alone: the star also needs `pinned` and `onTogglePin`, and the
  // menu button needs `onMenuPress`.
  const { showPin = true, showMenu = true } = props;
  const [size, measure] = useCardSize();
  // A long press alone is enough to make the card react to touch. The resulting style comes last
  // in the list below, so it wins over `style` where both set the same property.
  const press = usePressScale(!!(onPress || onLongPress));

  // Other effects are left to `CardFace`, which gets the whole appearance.
  const ownGlow = cardAppearance?.effect === 'shadow' ? cardAppearance.colors : [];
  // The workspace's colours take precedence over the black glow of an assigned item. An empty list
  // means no glow, so an assigned card whose appearance is a border still gets the black one.
  const glow = ownGlow.length > 0 ? ownGlow : assigned ? ASSIGNED_GLOW : [];
  const look = frameLook(variant, isDark, glow.length > 0, !!props.standsOut);
  // An assigned card never falls back to `scopeLabel`. Its own label is trimmed, so one made up of
  // spaces becomes empty and takes no room.
  const label = assigned ? String(props.assignedLabel ?? '').trim() : props.scopeLabel;
  // The label starts at 9 and is 10 high, so it ends at 19; content at 28 leaves 9 points below
  // it. Without a label the content moves up to 15.
  const top = label ? 28 : 15;

  return (
    <Animated.View
      onLayout={measure}
      style={[
        styles.card,
        autoHeight ? styles.growing : styles.fixed,
        { boxShadow: look.shadow },
        menuOpen && styles.raised,
        props.style,
        press.style,
      ]}
    >
      {glow.length > 0 && <DynamicGradientGlow colors={glow} {...size} radius={CARD_RADIUS} />}
      <Pressable
        {...press.handlers}
        accessibilityRole={onPress ? 'button' : undefined}
        aria-selected={!!props.selected}
        delayLongPress={350}
        onPress={onPress && withHaptic(hapticFeedback.light, onPress)}
        onLongPress={onLongPress && withHaptic(hapticFeedback.medium, onLongPress)}
        style={autoHeight ? styles.growingSurface : styles.surface}
      >
        <CardFace size={size} color={faceColor(isDark)} appearance={cardAppearance} />
        {!!label && (
          <Text numberOfLines={1} style={[styles.label, { color: look.label }]}>
            {label}
          </Text>
        )}
        <View style={autoHeight ? [styles.growingContent, { marginTop: top }] : [styles.content, { top }]}>
          {props.children}
        </View>
      </Pressable>
      {showPin && props.pinned && onTogglePin && <PinStar onPress={onTogglePin} />}
      {showMenu && onMenuPress && <MenuButton open={menuOpen} color={look.menuIcon} onPress={onMenuPress} />}
      {props.selected && (
        <SelectionBadge
          isDark={isDark}
          color={props.highlightColor ?? '#356F68'}
          iconColor={props.selectedIconColor ?? '#FFFFFF'}
        />
      )}
    </Animated.View>
  );
}

/**
 * Wraps a handler so that the haptic starts before it, whatever the handler then does. The callers
 * above wrap only handlers that exist; otherwise a card without one would still vibrate.
 */
const withHaptic =
  (haptic: () => void, handler: (event: GestureResponderEvent) => void) => (event: GestureResponderEvent) => {
    haptic();
    handler(event);
  };

/** The size that the face and the glow are drawn for. Differences of up to one point cause no render. */
function useCardSize(): [Size, (event: LayoutChangeEvent) => void] {
  // The width depends on the parent and is unknown until the first layout event. Starting above
  // zero lets the glow be drawn at once, as it renders nothing for an empty size.
  const [size, setSize] = useState<Size>({ width: CARD_HEIGHT, height: CARD_HEIGHT });
  // Compares with the stored value, not the last measurement, so small steps add up: from 180, a
  // measured 180.8 is ignored, but a following 181.4 is taken. A measured 0 is ignored too, which
  // keeps the last usable size.
  const closest = (stored: number, measured: number) =>
    measured > 0 && Math.abs(measured - stored) > 1 ? measured : stored;
  // The updater form compares with the latest state even if several layout events come in before a
  // render. Handing back the same `stored` object is what lets React skip the update; a new object
  // with equal numbers would not.
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize((stored) => {
      // Each side is judged alone: if only the height grows, as with `autoHeight`, the stored
      // width stays as it was.
      const width = closest(stored.width, layout.width);
      const height = closest(stored.height, layout.height);
      return width === stored.width && height === stored.height ? stored : { width, height };
    });
  return [size, measure];
}

/**
 * `growing` and `growingSurface` keep the content in the normal flow so that it can push the card
 * taller, while `surface` and `content` are positioned absolutely and can't affect the fixed
 * height.
 */
const styles = StyleSheet.create({
  card: { width: '48.2%', marginBottom: spacing.md, borderRadius: CARD_RADIUS },
  fixed: { height: CARD_HEIGHT },
  growing: { minHeight: 120 },
  raised: { zIndex: 100, elevation: 12 },
  surface: { ...StyleSheet.absoluteFill },
  growingSurface: { flexGrow: 1 },
  content: { position: 'absolute', left: 15, right: 13, bottom: 12 },
  growingContent: {
    flexGrow: 1,
    marginLeft: 15,
    marginRight: 13,
    marginBottom: spacing.md,
    paddingBottom: spacing.xl,
  },
  label: {
    position: 'absolute',
    top: 9,
    left: 16,
    right: 78,
    fontFamily: fonts.bold,
    fontSize: 8,
    lineHeight: 10,
    letterSpacing: 0.15,
    zIndex: 4,
    pointerEvents: 'none',
  },
});
