import { ActivityIndicator, type Insets, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { type IconName, Ionicons } from '../icons';
import { fonts, HEADER_ICON_SIZE, useAppTheme } from '../theme';
import { BadgeCount, hapticFeedback } from './';

export type HeaderButtonProps = {
  icon: IconName;
  label: string;
  color?: string;
  size?: number;
  iconSize?: number;
  hitSlop?: Insets | number;
  selected?: boolean;
  expanded?: boolean;
  disabled?: boolean;
  /** A spinner stands in place of the icon. */
  busy?: boolean;
  /** Shown if it is above 0. */
  count?: number;
  haptic?: boolean;
  style?: ViewStyle;
  pressedStyle?: ViewStyle;
  onPress: () => void;
};

/** A button of a page's header, drawn as an icon. */
export function HeaderButton(props: HeaderButtonProps) {
  const { icon, label, color, size = 38, iconSize = HEADER_ICON_SIZE, count = 0, busy, haptic } = props;
  const { disabled = busy, hitSlop = { top: 5, bottom: 5 }, style, onPress } = props;
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={props.selected}
      aria-expanded={props.expanded}
      aria-busy={busy}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={() => {
        if (haptic) hapticFeedback.light();
        onPress();
      }}
      style={({ pressed }) => [
        styles.button,
        { width: size, height: size },
        style,
        pressed && (props.pressedStyle ?? styles.pressed),
        disabled && styles.disabled,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={color ?? colors.text} />
      ) : (
        <Ionicons name={icon} size={iconSize} color={color ?? colors.text} />
      )}
      {count > 0 && (
        <View style={[styles.badge, { backgroundColor: colors.warning }]}>
          <BadgeCount count={count} style={styles.count} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.5 },
  badge: {
    position: 'absolute',
    top: -2,
    right: -3,
    minWidth: 16,
    height: 16,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  count: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 13, color: '#ffffff' },
});
