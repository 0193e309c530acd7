import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { useTypeColors } from '../palette';
import { monthNames } from './month-names';

type Props = { month: Date; onChange: (step: 1 | -1) => void; onPick: () => void; onToday: () => void };

/** The name of the month, with buttons for other months. */
export function MonthRow({ month, onChange, onPick, onToday }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { task: accent } = useTypeColors();
  const title = `${monthNames(t)[month.getMonth()]} ${month.getFullYear()}`;
  return (
    <View style={styles.row}>
      <HeaderButton
        icon="chevron-back"
        label={t('remindersPage.calendar.previous')}
        color={accent}
        onPress={() => onChange(-1)}
      />
      <View style={styles.titles}>
        <Pressable accessibilityRole="button" hitSlop={{ top: 8, bottom: 2 }} onPress={onPick}>
          <Text style={[styles.title, { color: colors.text }]}>{title}</Text>
        </Pressable>
        <Pressable accessibilityRole="button" hitSlop={{ top: 2, bottom: 8 }} onPress={onToday}>
          <Text style={[styles.today, { color: colors.muted }]}>{t('calendarPage.backToToday')}</Text>
        </Pressable>
      </View>
      <HeaderButton
        icon="chevron-forward"
        label={t('remindersPage.calendar.next')}
        color={accent}
        onPress={() => onChange(1)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  titles: { flex: 1, alignItems: 'center', gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 22 },
  today: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
});
