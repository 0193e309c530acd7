/*
 * Offers a few fixed due days, counted from today, and a last chip that opens the date layer for
 * any other day. A press on a fixed day saves it at once through the quick edit hook; the entry
 * passed in decides which chip looks chosen.
 */
import { StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { dayAfter, isSameDay } from '@/ui/calendar-days';
import { useToday } from '@/ui/hooks/useToday';
import { Ionicons } from '@/ui/icons';
import { spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useQuickEdit } from '../actions/useQuickEdit';
import { openNext, useConsole } from '../ConsoleContext';
import { Chip } from './Chip';
import { DUE_CHIPS } from './due-dates';

export function DueChips({ entry, disabled }: { entry: ReviewEntry; disabled: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const { saveDueDay } = useQuickEdit();
  const today = useToday();
  // A missing date has to stay null: `new Date(null)` would be a day in 1970, and `new
  // Date(undefined)` an invalid date.
  const due = entry.dueDate ? new Date(entry.dueDate) : null;
  return (
    <View style={styles.chips}>
      {DUE_CHIPS.map(([key, days]) => {
        // Worked out from `today` in each render, so the offered days move on when `useToday`
        // gives a new day.
        const day = dayAfter(today, days);
        const isChosen = isSameDay(day, due);
        return (
          <Chip
            key={key}
            label={t(`projectAdmin.quickEdit.${key}`)}
            isChosen={isChosen}
            disabled={disabled}
            onPress={() => {
              // Pressing the day that is already set neither vibrates nor saves.
              if (isChosen) return;
              hapticFeedback.selection();
              void saveDueDay(entry, day);
            }}
          />
        );
      })}
      <Chip
        label={t('projectAdmin.quickEdit.pick')}
        disabled={disabled}
        onPress={() => openNext(screen, { kind: 'date', entry })}
      >
        <Ionicons name="calendar-outline" size={15} color={colors.text} />
      </Chip>
    </View>
  );
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm } });
