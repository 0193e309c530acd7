import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { api, type ReminderQuery } from '@/data/api';
import { getReminderSnoozes, subscribeReminderSnoozes } from '@/data/reminders';
import { cachedReminders, peekCachedReminders, subscribeReminderChanges } from '@/data/resource-caches';
import { useLoad } from '@/ui/useLoad';

const NONE = {};

/** The reminders of a range as the server has them, with what was put off on this device. */
export function useReminderList(query: ReminderQuery) {
  const [changes, setChanges] = useState(0);
  const [isRefreshing, setIsRefreshing] = useState(false);
  useEffect(() => subscribeReminderChanges(() => setChanges((count) => count + 1)), []);

  const { data, error, isLoading, reload } = useLoad(
    () => cachedReminders(query, () => api.getReminders(query), { fresh: true }),
    {
      of: JSON.stringify(query),
      again: changes,
      when: useIsFocused(),
      known: () => peekCachedReminders(query),
    },
  );
  const snoozes = useLoad(getReminderSnoozes);
  useEffect(() => subscribeReminderSnoozes(() => void snoozes.reload()));

  return {
    reminders: data?.items,
    snoozes: snoozes.data ?? NONE,
    error,
    isLoading: isLoading && !data && !isRefreshing,
    isRefreshing,
    /** Because the user asked for it. */
    refresh: async () => {
      setIsRefreshing(true);
      await reload();
      setIsRefreshing(false);
    },
  };
}
