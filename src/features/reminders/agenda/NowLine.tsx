import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';

/** Marks the current time, between two hours or between the cards of one hour. */
export function NowLine({ standalone = false }: { standalone?: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('remindersPage.calendar.now')}
      style={[styles.row, standalone ? styles.standalone : styles.inline]}
    >
      <View style={[styles.dot, { backgroundColor: colors.danger }]} />
      <View style={[styles.line, { borderColor: colors.danger }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  standalone: { marginLeft: 46, marginVertical: 6 },
  inline: { marginLeft: -4 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  line: { flex: 1, height: 0, borderTopWidth: 1, borderStyle: 'dashed' },
});
