/*
 * Lets the user pick a start and an end in a sheet with two tabs and one month calendar. All that
 * the user changes lives in `choice`, seeded from the given dates; nothing reaches the caller
 * before the done button. A pressed day goes through `pressDay`, which keeps the end from falling
 * before the start, and then the end tab becomes active. The month on show changes apart from the
 * range, by the calendar's own control or by a sideways drag.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { createPickerStyles, dateText, firstOfMonth, PickerSheet } from '../pickers';
import { fonts, spacing, useAppTheme } from '../theme';
import { createMonthDrag } from './month-drag';
import { RangeCalendar } from './RangeCalendar';
import { RangeTabs } from './RangeTabs';
import { pressDay, type RangeTab, seedRange } from './range';

type Props = {
  visible: boolean;
  startDate: Date | null;
  dueDate: Date | null;
  /** Both dates are the record's own. Without a pressed day, saving then only closes the sheet. */
  isSet: boolean;
  onClose: () => void;
  /** Always gets both dates. The caller hides the sheet, as after `onClear`. */
  onConfirm: (start: Date, end: Date) => void;
  onClear: () => void;
};

/**
 * Compares dates by their time, so a new `Date` object with the same moment doesn't count as a
 * change.
 */
const timeOf = (date: Date | null) => date?.getTime() ?? null;

/** Picks the start and the end of a task, or of an item, on one calendar. */
export function TaskDateRangeModal({ visible, startDate, dueDate, isSet, ...props }: Props) {
  const { onClose, onConfirm, onClear } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Opens on the end tab and on the month of the end. With a start on 20 March, no due date and
  // today 15 March, both ends are 20 March and the calendar shows March.
  const seeded = () => {
    const range = seedRange(startDate, dueDate, new Date());
    return { range, tab: 'end' as RangeTab, month: dateText(range.end), isPicked: false };
  };
  const [choice, setChoice] = useState(seeded);
  const change = (fields: Partial<typeof choice>) => setChoice((current) => ({ ...current, ...fields }));

  // Starts again from the given dates at each opening, and when they change while the sheet is open.
  const given = `${visible} ${timeOf(startDate)} ${timeOf(dueDate)}`;
  const [seed, setSeed] = useState(given);
  // Set while rendering, so React draws again with the new choice before the old one is shown.
  // Storing `given` first ends the loop, as the next pass finds both equal. On closing only the
  // seed is stored, and the last choice stays as it was.
  if (seed !== given) {
    setSeed(given);
    if (visible) setChoice(seeded());
  }

  const addMonths = (by: number) =>
    setChoice((current) => ({ ...current, month: firstOfMonth(current.month, by) }));
  // Made once, with the `addMonths` of the first render. That one stays right because it works
  // from `current` and not from the `month` of its own render.
  const [monthDrag] = useState(() => createMonthDrag(addMonths));

  const { range, tab, month, isPicked } = choice;
  return (
    <PickerSheet
      visible={visible}
      title={t('taskDetail.dateRange.title')}
      styles={createPickerStyles(colors)}
      cancelLabel={t('taskDetail.dateRange.cancelSelection')}
      doneLabel={t('taskDetail.dateRange.saveDates')}
      onClose={onClose}
      onDone={() => (isSet && !isPicked ? onClose() : onConfirm(range.start, range.end))}
    >
      <RangeTabs active={tab} range={range} onChange={(next) => change({ tab: next })} />
      <View style={styles.calendar} {...monthDrag}>
        <RangeCalendar
          month={month}
          range={range}
          firstDay={tab === 'end' ? dateText(range.start) : undefined}
          onDayPress={(day) =>
            change({ range: pressDay(range, tab, day), tab: 'end', month: day, isPicked: true })
          }
          addMonths={addMonths}
        />
      </View>
      {(startDate || dueDate) && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('taskDetail.dateRange.clearDates')}
          onPress={onClear}
          style={styles.clear}
        >
          <Text style={[styles.clearLabel, { color: colors.danger }]}>{t('taskDetail.dateRange.clear')}</Text>
        </Pressable>
      )}
    </PickerSheet>
  );
}

const styles = StyleSheet.create({
  calendar: { marginHorizontal: spacing.xs, marginBottom: spacing.sm },
  clear: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  clearLabel: { fontFamily: fonts.bold, fontSize: 13 },
});
