/*
 * Puts the calendar and the list below it into one FlatList, so both scroll together. Reminders
 * and snoozes become entries, the status filter narrows them, and the result feeds both the
 * calendar's markers and the rows. The component holds no period of its own: each press goes to
 * onChange as a function from the old period to the new one. Loading, errors and empty periods are
 * drawn in place of the rows, below a calendar that stays usable.
 */
import { useRouter } from 'expo-router';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { userErrorMessage } from '@/ui/feedback';
import { useNow } from '@/ui/hooks/useNow';
import { spacing, useAppTheme } from '@/ui/theme';
import { AgendaDay } from './AgendaDay';
import { EmptyState } from './EmptyState';
import { agendaOf, entriesOf, entriesOn, filterEntries, markersOf, type ReminderEntry } from './entries';
import { ListHeading } from './ListHeading';
import { NowLine } from './NowLine';
import { chooseFilter, modeOf, navigate, type Period, selectDay, showToday, statusFilterOf } from './period';
import { ReminderCalendar } from './ReminderCalendar';
import { ReminderEntryCard } from './ReminderEntryCard';
import { ReminderListSkeleton } from './ReminderListSkeleton';
import { agendaRows, type ListRow, timelineRows } from './rows';
import { TimelineEntry } from './TimelineEntry';
import type { useReminderList } from './useReminderList';

type Props = {
  list: ReturnType<typeof useReminderList>;
  period: Period;
  today: Date;
  /**
   * Takes an updater, not a finished period, so that two quick presses build on each other instead
   * of both starting from the rendered period.
   */
  onChange: (change: (period: Period) => Period) => void;
  /** Free below the last card: the bottom bar floats there. */
  bottomSpace: number;
};

/**
 * Stands in while there are no reminders yet, so that the steps after it need no null checks.
 */
const NONE: ReminderEntry[] = [];

/** What is listed below the calendar: a day by the hour, or the days of a month. */
function listOf(entries: ReminderEntry[], period: Period, now: number): { rows: ListRow[]; count: number } {
  const { anchor, selected } = period;
  if (modeOf(period) === 'week') {
    const ofDay = entriesOn(entries, selected);
    // The heading can clear the selected day in a week too. Then there is no date to build a
    // timeline for, and the list stays empty.
    const isEmpty = ofDay.length === 0 || !selected;
    return { rows: isEmpty ? [] : timelineRows(ofDay, selected, now), count: ofDay.length };
  }
  const days = agendaOf(entries, anchor, selected);
  // The count adds up entries, not rows, because the rows also contain day headings. Days with 1,
  // 2 and 1 entries give 4.
  return { rows: agendaRows(days), count: days.reduce((sum, day) => sum + day.entries.length, 0) };
}

/** The calendar, and below it the reminders of a day or month. */
export function RemindersContent({ list, period, today, onChange, bottomSpace }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const { reminders, snoozes, error, isLoading, isRefreshing, refresh } = list;
  // One moment serves both the overdue state and the line of the present, so the two agree within
  // a render.
  const now = useNow(reminders);
  const all = reminders ? entriesOf(reminders, snoozes, now) : NONE;
  const entries = filterEntries(all, statusFilterOf(period));
  const { rows, count } = listOf(entries, period, now);
  const isWeek = modeOf(period) === 'week';

  // The route gets the original due time, since a snooze changes only the shown one. An occurrence
  // due at 9:00 and put off until 10:30 still opens as the one of 9:00.
  const openEntry = ({ item, dueAt }: ReminderEntry) =>
    router.push({ pathname: '/reminders/[id]', params: { id: item._id, at: dueAt } });

  const drawRow = (row: ListRow) => {
    if (row.kind === 'day') return <AgendaDay date={row.date} count={row.count} today={today} />;
    if (row.kind === 'now') return <NowLine standalone />;
    if (row.kind === 'timed') return <TimelineEntry {...row.timed} onPressEntry={openEntry} />;
    return (
      <View style={styles.entry}>
        <ReminderEntryCard entry={row.entry} onPress={openEntry} />
      </View>
    );
  };

  // Loading comes first, then an error, and only then the text for an empty day or month. A week
  // counts as a day here because it lists a single day.
  const instead = () => {
    if (isLoading) return <ReminderListSkeleton />;
    const empty = t(`remindersPage.calendar.${isWeek || period.selected ? 'emptyDay' : 'emptyMonth'}`);
    const message = error ? userErrorMessage(error, t('remindersPage.errors.load')) : empty;
    return <EmptyState message={message} isError={Boolean(error)} onRetry={() => void refresh()} />;
  };

  // On loading or an error the data is emptied on purpose: FlatList shows ListEmptyComponent only
  // when there are no items, so leftover rows would hide the skeleton or the message.
  return (
    <FlatList
      data={isLoading || error ? [] : rows}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => <RecordBoundary record={item} draw={() => drawRow(item)} />}
      ListEmptyComponent={instead()}
      ListHeaderComponent={
        <View style={styles.header}>
          <ReminderCalendar
            period={period}
            today={today}
            markers={markersOf(entries)}
            onSelectDate={(day) => onChange((old) => selectDay(old, day))}
            onNavigate={(step) => onChange((old) => navigate(old, step))}
            onToggleMode={() => onChange((old) => chooseFilter(old, isWeek ? 'month' : 'week', today))}
            onToday={() => onChange((old) => showToday(old, today))}
          />
          <ListHeading
            period={period}
            today={today}
            count={isLoading ? 0 : count}
            onClearDay={() => onChange((old) => ({ ...old, selected: null }))}
          />
        </View>
      }
      contentContainerStyle={[styles.content, { paddingBottom: bottomSpace + bottom }]}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={() => void refresh()}
          tintColor={colors.primary}
          colors={[colors.primary]}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: spacing.lg },
  header: { marginBottom: spacing.lg, gap: spacing.lg },
  entry: { marginBottom: spacing.sm },
});
