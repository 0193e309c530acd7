import { useRouter } from 'expo-router';
import { useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { dayKey, startOfDay } from '@/ui/calendar-days';
import { useFollowingToday, useToday } from '@/ui/hooks/useToday';
import { spacing, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { AgendaHeading } from './agenda/AgendaHeading';
import { CalendarAgendaItem } from './agenda/CalendarAgendaItem';
import { CalendarSkeleton } from './CalendarSkeleton';
import { agendaOf, routeOfRow, rowKey } from './entries/agenda';
import { indexDays } from './entries/day-indices';
import { MonthCard } from './month/MonthCard';
import { goToDay, openingMonth } from './month/month-state';
import { useTypeColors } from './palette';
import { useCalendar } from './useCalendar';
import { WorkspaceButton } from './WorkspaceButton';

/** A month with everything that has a date, from all workspaces or one. */
export function CalendarScreen() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { task: accent } = useTypeColors();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const today = useToday();
  const { tasks, entries, isLoading, isRefreshing, refresh } = useCalendar();
  const [month, setMonth] = useState(() => openingMonth(today));
  useFollowingToday(today, month.selected, () => setMonth(goToDay(month, today)));
  const [showsDone, setShowsDone] = useState(true);

  const selectedDay = indexDays([startOfDay(month.selected)], tasks, entries);
  const rows = agendaOf(dayKey(month.selected), selectedDay, showsDone);
  const goToday = () => setMonth((old) => goToDay(old, new Date(now())));

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('calendarPage.title')} style={styles.header}>
        <HeaderButton
          icon="today-outline"
          label={t('calendarPage.actions.today')}
          color={accent}
          onPress={goToday}
        />
        <WorkspaceButton />
      </PageHeader>
      {isLoading ? (
        <CalendarSkeleton />
      ) : (
        <FlatList
          data={rows}
          keyExtractor={rowKey}
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => <CalendarAgendaItem item={item} onPress={() => router.push(routeOfRow(item))} />}
            />
          )}
          ListHeaderComponent={
            <>
              <MonthCard
                state={month}
                today={today}
                tasks={tasks}
                entries={entries}
                onChange={setMonth}
                onToday={goToday}
              />
              <AgendaHeading
                day={month.selected}
                count={rows.length}
                showsDone={showsDone}
                onToggleDone={() => setShowsDone(!showsDone)}
              />
            </>
          }
          ListEmptyComponent={<EmptyState text={t('calendarPage.empty')} />}
          contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={refresh}
              tintColor={colors.primary}
              colors={[colors.primary]}
            />
          }
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: 0 },
  content: { paddingHorizontal: spacing.lg, paddingTop: spacing.sm },
});
