/*
 * Draws one icon as a pressable button, with a label for screen readers because it shows no text.
 */
import { Pressable } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { createStyles } from './styles';

type Props = { icon: IconName; label: string; color?: string; selected?: boolean; onPress: () => void };

/**
 * Without `color` the icon takes the theme's text colour. `hitSlop` extends the touch area by 6
 * above and below only, not towards neighbours at the sides.
 */
export function HeaderButton({ icon, label, color, selected, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={selected}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={({ pressed }) => [createStyles(colors).menuButton, pressed && { opacity: 0.6 }]}
    >
      <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color ?? colors.text} />
    </Pressable>
  );
}
