import { StyleSheet, Text } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

export function Label({ text }: { text: string }) {
  const { colors } = useAppTheme();
  return <Text style={[styles.label, { color: colors.text }]}>{text}</Text>;
}

const styles = StyleSheet.create({ label: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 } });
