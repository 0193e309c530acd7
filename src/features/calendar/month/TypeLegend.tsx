import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { useTypeColors } from '../palette';

/** What the colours of the days mean. */
export function TypeLegend() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const contentTypeColors = useTypeColors();
  const label = (text: string) => <Text style={[styles.label, { color: colors.muted }]}>{text}</Text>;
  return (
    <View style={styles.legend}>
      {(['task', 'note', 'checklist'] as const).map((type) => (
        <View key={type} style={styles.entry}>
          <View style={[styles.dot, { backgroundColor: contentTypeColors[type] }]} />
          {label(t(`calendarPage.types.${type}`))}
        </View>
      ))}
      <View style={styles.entry}>
        <Ionicons name="flag" size={10} color={contentTypeColors.task} />
        {label(t('calendarPage.taskStart'))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: spacing.md,
    rowGap: spacing.xs,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  label: { fontFamily: fonts.medium, fontSize: 11 },
});
