import { useRef } from 'react';
import { refreshAppData } from '@/data/app-data';
import { needsPin } from '@/data/project-lock';
import { getReminderSnoozes } from '@/data/reminders';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useListData } from '@/shell/card-list';
import { useCountOf } from '@/ui/hooks/useCountOf';
import { useLoad } from '@/ui/hooks/useLoad';
import { useIsBehindPin, useProjectLock } from '@/ui/project-lock';
import { useWorkspace } from '@/ui/workspace';
import { buildCalendarEntries } from './entries/build';
import { lockedEntries } from './entries/locked';
import { applyCurrentScope } from './entries/scope';

/** All workspaces are read. `applyCurrentScope` picks the content of the chosen one. */
const EVERYTHING = Object.freeze({ access: 'all' } as const);
const NOTHING = { tasks: [], entries: [] };
const NO_SNOOZES = {};

/** What stands on the calendar of the chosen workspace. */
export function useCalendar() {
  const { t } = useTranslation();
  const { selectedFilter, workspaces } = useWorkspace();
  const isBehindPin = useIsBehindPin();
  const lock = useProjectLock();
  const reminderChanges = useCountOf(subscribeReminderChanges);
  const { data: snoozes = NO_SNOOZES } = useLoad(getReminderSnoozes, { again: reminderChanges });
  const changesRead = useRef(-1);

  const { data, isLoading, isRefreshing, refresh } = useListData({
    filter: EVERYTHING,
    readFor: `${reminderChanges}`,
    read: async (filter, isForced) => {
      // Changed reminders don't make the copy stale: the calendar asks the server when it opens, and after each change.
      const force = isForced || changesRead.current !== reminderChanges;
      const data = await refreshAppData({ filter, dataType: 'calendar', force });
      changesRead.current = reminderChanges;
      return { data };
    },
    onFailure: (error) => console.warn('The calendar could not be read:', error),
  });

  const { tasks, entries } = data
    ? buildCalendarEntries(applyCurrentScope(data, selectedFilter, workspaces), {
        workspaces,
        snoozes,
        texts: {
          workspace: t('calendarPage.workspaceFallback'),
          assignedTask: t('calendarPage.assignedTask'),
        },
      })
    : NOTHING;

  return {
    tasks: tasks.filter((task) => !isBehindPin(task)),
    entries: [
      ...entries.filter((entry) => !isBehindPin(entry)),
      ...lockedEntries(tasks.filter(({ projectId }) => needsPin(lock, projectId))),
    ],
    isLoading: isLoading && !data,
    /** True only while there is nothing to show yet: later refreshes have no spinner. */
    isRefreshing: isRefreshing && !data,
    refresh: () => void refresh(),
  };
}
