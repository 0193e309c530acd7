import { StyleSheet, Text } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

/** The one line that an empty list shows. */
export function EmptyState({ text }: { text: string }) {
  const { colors } = useAppTheme();
  return <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  text: { marginTop: 40, textAlign: 'center', fontFamily: fonts.regular },
});
