import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { createStyles } from './styles';

/** Says why a card can't be selected. `above` is the distance from the safe area. Touches pass through. */
export function OwnershipNotice({ text, above }: { text: string; above: number }) {
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const styles = createStyles(colors);
  if (!text) return null;
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[styles.ownershipNotice, untouchable, { bottom: bottom + above }]}
    >
      <Ionicons name="information-circle-outline" size={18} color={colors.primary} />
      <Text style={styles.ownershipNoticeText}>{text}</Text>
    </View>
  );
}

const { untouchable } = StyleSheet.create({ untouchable: { pointerEvents: 'none' } });
