import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { text: string; icon: IconName; color: string };

export function Bullet({ text, icon, color }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.bullet}>
      <Ionicons name={icon} size={17} color={color} style={styles.icon} />
      <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bullet: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  icon: { marginTop: 2 },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
