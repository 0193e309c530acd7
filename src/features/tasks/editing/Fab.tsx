import type { Ref } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type ViewStyle,
} from 'react-native';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';

type Props = {
  ref?: Ref<HostInstance>;
  label: string;
  onPress: (event: GestureResponderEvent) => void;
  /** Overrides the button's own style. */
  style?: StyleProp<ViewStyle>;
};

/** The round "+" that floats over a list. */
export function Fab({ ref, label, onPress, style }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      ref={ref}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={(event) => {
        hapticFeedback.medium();
        onPress(event);
      }}
      style={({ pressed }) => [
        styles.button,
        {
          backgroundColor: colors.primary,
          borderColor: colors.primaryLight,
          boxShadow: `0px 6px 12px ${colors.primaryDark}59`,
        },
        style,
        pressed && styles.pressed,
      ]}
    >
      <Text allowFontScaling={false} style={[styles.plus, { color: colors.complementaryPastel }]}>
        +
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 20,
    bottom: 34,
    width: 56,
    height: 56,
    borderRadius: 28,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.85 },
  plus: { marginTop: -2, fontSize: 27, lineHeight: 30, fontWeight: '300' },
});
