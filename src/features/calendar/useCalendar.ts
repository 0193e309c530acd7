import { useRef } from 'react';
import { refreshAppData } from '@/data/app-data';
import { needsPin } from '@/data/project-lock';
import { getReminderSnoozes } from '@/data/reminders';
import { useTranslation } from '@/i18n';
import { useListData } from '@/shell/card-list';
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
  const { data: snoozes = NO_SNOOZES, reload: reloadSnoozes } = useLoad(getReminderSnoozes);
  const isOpening = useRef(true);

  const { data, isLoading, isRefreshing, refresh } = useListData({
    filter: EVERYTHING,
    readFor: 'calendar',
    read: async (filter, isForced) => {
      // Changed reminders don't make the copy stale, so the calendar always asks the server when it opens.
      const force = isForced || isOpening.current;
      isOpening.current = false;
      return { data: await refreshAppData({ filter, dataType: 'calendar', force }) };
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
    refresh: () => void Promise.all([refresh(), reloadSnoozes()]),
  };
}
