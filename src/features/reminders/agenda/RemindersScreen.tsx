/*
 * Holds the state of the reminders page: the period, the choice between all and one's own
 * reminders, and the workspace. These form the query for useReminderList, whose result goes to
 * RemindersContent with setPeriod as the way back. A change of period thus leads to a new range of
 * dates, and from there to new entries. The bottom bar, the workspace menu and the create button
 * exist only on the full page; embedded, just the content is returned.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import { PageHeader } from '@/shell/PageHeader';
import { isSameDay, visibleRange } from '@/ui/calendar-days';
import { useFollowingToday, useToday } from '@/ui/hooks/useToday';
import { useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import { WorkspaceFilterMenu } from '@/ui/workspace-filter';
import { useReminder } from '../ReminderProvider';
import {
  CONTENT_FILTERS,
  chooseFilter,
  firstPeriod,
  modeOf,
  type ReminderContentFilter,
  showToday,
} from './period';
import { RemindersContent } from './RemindersContent';
import { useReminderList } from './useReminderList';

type Props = {
  /** Limits everything to one workspace, which then can't be chosen. */
  fixedWorkspaceId?: string | null;
  /** Inside another screen, which has its own header and bar. */
  embedded?: boolean;
};

/** The user's reminders by day, week and month. */
export function RemindersScreen({ fixedWorkspaceId = null, embedded = false }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { openReminder } = useReminder();
  const { workspaceFilters } = useWorkspace();
  const today = useToday();
  const [view, setView] = useState('all');
  const [period, setPeriod] = useState(() => firstPeriod(today));
  // Moving on to today keeps the filter but selects the day, so in a month the list narrows to
  // that one day.
  useFollowingToday(today, period.selected, () => setPeriod(showToday(period, today)));
  const [workspaceKey, setWorkspaceKey] = useState('all');
  const [isMenuOpen, setIsMenuOpen] = useState(false);

  // Menu keys are strings, so the id is converted before comparing. The key 'all' is meant to
  // match no company, which leaves the query without a workspace.
  const company = workspaceFilters.find(({ id, type }) => type === 'company' && String(id) === workspaceKey);
  // The fixed workspace wins over the menu's choice. A company without a workspaceId is identified
  // by its own id.
  const workspaceId = fixedWorkspaceId ?? company?.workspaceId ?? company?.id;
  // The range follows the anchor, not the selected day, so choosing another day of the shown week
  // asks for the same dates. For 4 June 2026 a week runs from 1 June to the end of 7 June.
  const { from, to } = visibleRange(modeOf(period), period.anchor);
  // Filters that don't apply are left out of the object altogether instead of being passed as
  // undefined.
  const list = useReminderList({
    ...(workspaceId ? { workspaceId: String(workspaceId) } : {}),
    limit: 200,
    from: from.toISOString(),
    to: to.toISOString(),
    ...(view === 'mine' ? { assignedToMe: true } : {}),
  });

  const create = () => {
    const { selected } = period;
    // setHours changes its date in place, so it works on a copy; otherwise the selected day in the
    // state would change. It returns a timestamp, hence the new Date below. With 9 June selected
    // on 4 June, the form starts at 9:00 local time on 9 June. For today, or with no day selected,
    // no time is suggested.
    const nine = selected && new Date(selected).setHours(9, 0, 0, 0);
    openReminder({
      workspaceId,
      reminder:
        nine && !isSameDay(selected, today)
          ? { timing: { mode: 'absolute', absolute: new Date(nine).toISOString() } }
          : undefined,
      onSaved: () => void list.refresh(),
    });
  };

  const content = (
    <RemindersContent
      list={list}
      period={period}
      today={today}
      onChange={setPeriod}
      bottomSpace={embedded ? 24 : 100}
    />
  );
  // This return must stay below the hooks. Without the bar and the menu, view and workspaceKey
  // keep their initial 'all', while the period still changes through the calendar.
  if (embedded) return content;

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('remindersPage.title')} titleStyle={styles.title} style={styles.header}>
        <View style={styles.balance} />
      </PageHeader>
      {content}
      <WorkspaceBottomNavigation
        items={[
          {
            key: 'mine',
            label: t('remindersPage.views.mine'),
            icon: 'person-outline',
            activeIcon: 'person',
          },
          {
            key: 'all',
            label: t('remindersPage.views.all'),
            icon: 'grid-outline',
            opensContentMenu: true,
            accessibilityHint: t('remindersPage.statusFilterHint'),
          },
        ]}
        activeKey={view}
        onItemPress={setView}
        contentFilters={CONTENT_FILTERS.map(({ key, icon }) => ({
          key,
          icon,
          label: t(`remindersPage.filters.${key}`),
        }))}
        activeContentFilter={period.filter}
        onContentFilterPress={(key) =>
          setPeriod((old) => chooseFilter(old, key as ReminderContentFilter, today))
        }
        actions={[
          {
            key: 'workspace',
            label: t('remindersPage.workspace'),
            icon: 'layers-outline',
            active: isMenuOpen || workspaceKey !== 'all',
            onPress: () => setIsMenuOpen(!isMenuOpen),
          },
        ]}
        createLabel={t('remindersPage.create')}
        onCreatePress={create}
      />
      <WorkspaceFilterMenu
        visible={isMenuOpen}
        selectedKey={workspaceKey}
        items={workspaceFilters
          .filter(({ type }) => type !== 'personal')
          .map(({ id, type, label }) => ({
            key: String(id),
            type,
            label: type === 'all' ? t('remindersPage.views.all') : label,
          }))}
        onClose={() => setIsMenuOpen(false)}
        onSelect={(key) => {
          // The period is left alone, so the same days are shown for the newly chosen workspace.
          setWorkspaceKey(key);
          setIsMenuOpen(false);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: 0 },
  title: { textAlign: 'center' },
  // As wide as the button on the left, so that the title stands in the middle.
  balance: { width: 40 },
});
