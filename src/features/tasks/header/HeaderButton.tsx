import { Pressable, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { countText } from '../rules/count-text';
import { useTaskScreenStyles } from '../useTaskScreenStyles';

type Props = {
  icon: IconName;
  label: string;
  color?: string;
  /** Shown above 0. */
  count?: number;
  onPress: () => void;
};

export function HeaderButton({ icon, label, color, count = 0, onPress }: Props) {
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={4}
      onPress={() => {
        hapticFeedback.light();
        onPress();
      }}
      style={({ pressed }) => [styles.headerButton, pressed && { opacity: 0.6 }]}
    >
      <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color ?? colors.text} />
      {count > 0 && (
        <View style={styles.headerBadge}>
          <Text style={styles.headerBadgeText}>{countText(count)}</Text>
        </View>
      )}
    </Pressable>
  );
}
