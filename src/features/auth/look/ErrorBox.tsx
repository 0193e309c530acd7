import { Text } from 'react-native';
import Animated, { FadeInDown, FadeOut } from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { AuthScreenStyles as styles, winterColors } from './styles';

/** Says what is wrong; draws nothing for an empty text. */
export function ErrorBox({ text }: { text: string }) {
  if (text === '') return null;
  return (
    <Animated.View
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      entering={FadeInDown.duration(220)}
      exiting={FadeOut.duration(150)}
      style={styles.errorBox}
    >
      <Ionicons name="alert-circle-outline" size={18} color={winterColors.danger} />
      <Text style={styles.error}>{text}</Text>
    </Animated.View>
  );
}
