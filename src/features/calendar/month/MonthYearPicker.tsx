import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Modal } from '@/ui/modal';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { monthNames } from './month-names';

type Props = {
  visible: boolean;
  visibleMonth: Date;
  /** Gets the first day of the chosen month. */
  onSelect: (date: Date) => void;
  onClose: () => void;
};

export function MonthYearPicker({ visible, onClose, ...picker }: Props) {
  const { t } = useTranslation();
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <View style={styles.page}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('common.cancel')}
          onPress={onClose}
          style={[StyleSheet.absoluteFill, styles.backdrop]}
        />
        {/* Mounted at each opening, so that it starts with the year of the visible month. */}
        {visible && <YearSheet {...picker} />}
      </View>
    </Modal>
  );
}

function YearSheet({ visibleMonth, onSelect }: Pick<Props, 'visibleMonth' | 'onSelect'>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [year, setYear] = useState(visibleMonth.getFullYear());
  const isShown = (month: number) => year === visibleMonth.getFullYear() && month === visibleMonth.getMonth();
  return (
    <View style={[styles.sheet, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <View style={styles.years}>
        <HeaderButton icon="chevron-back" label={String(year - 1)} onPress={() => setYear(year - 1)} />
        <Text accessibilityRole="header" style={[styles.year, { color: colors.text }]}>
          {year}
        </Text>
        <HeaderButton icon="chevron-forward" label={String(year + 1)} onPress={() => setYear(year + 1)} />
      </View>
      <View style={styles.months}>
        {monthNames(t).map((name, month) => (
          <View key={name} style={styles.cell}>
            <Pressable
              accessibilityRole="button"
              aria-selected={isShown(month)}
              onPress={() => onSelect(new Date(year, month, 1))}
              style={({ pressed }) => [
                styles.month,
                pressed && { backgroundColor: colors.surfaceSoft },
                isShown(month) && { backgroundColor: colors.primary },
              ]}
            >
              <FittedText style={[styles.name, { color: isShown(month) ? colors.ice : colors.text }]}>
                {name}
              </FittedText>
            </Pressable>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  backdrop: { backgroundColor: 'rgba(0,0,0,0.35)' },
  sheet: {
    width: '100%',
    maxWidth: 340,
    padding: spacing.lg,
    gap: spacing.md,
    borderWidth: 1,
    borderRadius: radius.xl,
  },
  years: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  year: { fontFamily: fonts.bold, fontSize: 18 },
  months: { flexDirection: 'row', flexWrap: 'wrap' },
  // A hair less than a third, for the reason of `DAY_WIDTH`.
  cell: { width: '33.3%', padding: 3 },
  month: { minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  name: { fontFamily: fonts.semibold, fontSize: 13 },
});
