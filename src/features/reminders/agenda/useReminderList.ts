/*
 * Joins two separate loads for one list: the reminders that match a query, read through a cache,
 * and the snoozes. Changes to each are counted on their own, so a new snooze isn't a reason to
 * read the reminders again.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { api, type ReminderQuery } from '@/data/api';
import { getReminderSnoozes, subscribeReminderSnoozes } from '@/data/reminders';
import { cachedReminders, peekCachedReminders, subscribeReminderChanges } from '@/data/resource-caches';
import { useCountOf } from '@/ui/hooks/useCountOf';
import { useLoad } from '@/ui/hooks/useLoad';

/**
 * One shared object, so that `snoozes` keeps its identity between renders while there is no data.
 */
const NONE = {};

/** The server's reminders of a range, and the snoozes of this device. */
export function useReminderList(query: ReminderQuery) {
  // Apart from `isLoading`, which is false whenever there is data; only `refresh` sets this.
  const [isRefreshing, setIsRefreshing] = useState(false);

  const { data, error, isLoading, reload } = useLoad(
    () => cachedReminders(query, () => api.getReminders(query), { fresh: true }),
    {
      of: JSON.stringify(query),
      again: useCountOf(subscribeReminderChanges),
      when: useIsFocused(),
      keepsUp: true,
      known: () => peekCachedReminders(query),
    },
  );
  const snoozes = useLoad(getReminderSnoozes, { again: useCountOf(subscribeReminderSnoozes) });

  return {
    reminders: data?.items,
    snoozes: snoozes.data ?? NONE,
    error,
    isLoading: isLoading && !data,
    isRefreshing,
    /** Shows the refresh indicator, as the user has asked for it. */
    refresh: async () => {
      setIsRefreshing(true);
      await reload();
      setIsRefreshing(false);
    },
  };
}
