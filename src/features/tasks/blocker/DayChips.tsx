import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';

const CHOICES = [null, 1, 2, 3, 7] as const;

type Props = {
  label: string;
  chosen: number | null;
  disabled: boolean;
  onChoose: (days: number | null) => void;
};

/** The choice of how many extra days to ask for. */
export function DayChips({ label, chosen, disabled, onChoose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.chips}>
      {CHOICES.map((days) => {
        const isChosen = days === chosen;
        const look = isChosen
          ? { backgroundColor: colors.primarySurface, borderColor: colors.primary }
          : { borderColor: colors.border };
        return (
          <Pressable
            key={days}
            accessibilityRole="radio"
            aria-checked={isChosen}
            disabled={disabled}
            onPress={() => {
              hapticFeedback.selection();
              onChoose(days);
            }}
            style={({ pressed }) => [styles.chip, look, (pressed || disabled) && styles.faint]}
          >
            <Text style={[styles.label, { color: isChosen ? colors.primary : colors.text }]}>
              {days === null ? t('taskBlocker.noExtra') : t('taskBlocker.plusDays', { count: days })}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  chip: {
    minHeight: 40,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 20,
  },
  faint: { opacity: 0.6 },
  label: { fontFamily: fonts.semibold, fontSize: 13 },
});
