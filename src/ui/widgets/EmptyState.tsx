import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';

type Props = { text: string; icon?: IconName; maxWidth?: number };

/** What an empty list shows: one line, with a large icon above it where the list has a page of its own. */
export function EmptyState({ text, icon, maxWidth = 260 }: Props) {
  const { colors } = useAppTheme();
  const line = (
    <Text style={[styles.text, { color: colors.muted }, icon && [styles.withIcon, { maxWidth }]]}>
      {text}
    </Text>
  );
  if (!icon) return line;
  return (
    <View style={styles.page}>
      <Ionicons name={icon} size={42} color={colors.subtleText} />
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { marginTop: 40, textAlign: 'center', fontFamily: fonts.regular },
  page: { paddingTop: 100, alignItems: 'center' },
  withIcon: { marginTop: 12, fontSize: 14, lineHeight: 20 },
});
