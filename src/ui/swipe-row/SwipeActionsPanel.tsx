import { Pressable, StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { type IconName, Ionicons } from '../icons';
import { radius, spacing, useAppTheme } from '../theme';

export type SwipeAction = {
  key: string;
  icon: IconName;
  label: string;
  /** As # and six hex digits; the button's background is the same colour, mostly transparent. */
  color: string;
  onPress?: () => void;
};

const WIDTH = 48;
const GAP = 6;

export const panelWidth = (count: number): number => count * WIDTH + (count + 1) * GAP;

type Props = {
  actions: readonly SwipeAction[];
  /** From 0, closed, to 1. */
  progress: SharedValue<number>;
  onPress: (action: SwipeAction) => void;
};

/** The buttons at a row's right end; they slide in with it. */
export function SwipeActionsPanel({ actions, progress, onPress }: Props) {
  const { colors } = useAppTheme();
  const width = panelWidth(actions.length);
  const sliding = useAnimatedStyle(() => ({
    transform: [{ translateX: width * (1 - Math.min(progress.get(), 1)) }],
  }));
  return (
    <Animated.View style={[styles.panel, { width, backgroundColor: colors.bg }, sliding]}>
      {actions.map((action) => (
        <Pressable
          key={action.key}
          accessibilityRole="button"
          accessibilityLabel={action.label}
          onPress={() => onPress(action)}
          style={({ pressed }) => [
            styles.button,
            { backgroundColor: `${action.color}1F` },
            pressed && styles.pressed,
          ]}
        >
          <Ionicons name={action.icon} size={20} color={action.color} />
        </Pressable>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', gap: GAP, paddingHorizontal: GAP, paddingVertical: spacing.xs },
  button: { width: WIDTH, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
});
