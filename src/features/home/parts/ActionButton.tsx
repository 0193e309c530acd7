import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { FittedText } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';

type Props = {
  label: string;
  onPress: () => void;
  ghost?: boolean;
  small?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function ActionButton({
  label,
  onPress,
  ghost = false,
  small = false,
  disabled = false,
  style,
}: Props) {
  const { styles } = useHomeLook();
  return (
    <Pressable
      accessibilityRole="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.button,
        small && styles.buttonSmall,
        ghost ? styles.buttonGhost : styles.buttonPrimary,
        disabled && styles.buttonDisabled,
        style,
      ]}
    >
      <FittedText style={ghost ? styles.buttonGhostText : styles.buttonPrimaryText}>{label}</FittedText>
    </Pressable>
  );
}
