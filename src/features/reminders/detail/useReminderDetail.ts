import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { api, type Reminder, type ReminderProgressEntry, type ReminderRangeOccurrence } from '@/data/api';
import { hadNoConnection } from '@/data/connection/failure';
import { referenceId } from '@/data/identity';
import {
  completeOccurrence,
  endReminderAlerts,
  getReminderSnooze,
  isSameOccurrence,
  OCCURRENCE_FETCH_LIMIT,
  subscribeReminderEnds,
  subscribeReminderSnoozes,
} from '@/data/reminders';
import { invalidateReminders } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { isSameDay } from '@/ui/calendar-days';
import { useAppToast } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useToday } from '@/ui/hooks/useToday';
import type { IconName } from '@/ui/icons';
import { useReminder } from '../ReminderProvider';
import { SNOOZE_MINUTES, snoozeReminder } from '../snooze';
import type { DetailView, ReminderDetail } from './detail-view';

type Loaded = ReminderDetail & { progress: ReminderProgressEntry[] | null };

const optional = { optional: true };

/**
 * The occurrence that is due at the time `at`, or else the last one of today that was due. That may be done: whoever
 * comes from its notification must not complete tomorrow's in its place. Null if there is none, or if the reminder was
 * changed since: it may have got a new time.
 */
async function readOccurrence(
  { _id: id, updatedAt = '' }: Reminder,
  at: string,
  today: number,
): Promise<ReminderRangeOccurrence | null> {
  const isTime = !Number.isNaN(Date.parse(at));
  const since = Math.max(today, Date.parse(updatedAt) || 0);
  const [from, to] = isTime ? [at, at] : [since, now()].map((time) => new Date(time).toISOString());
  const { items } = await api.getReminders({ from, to }, optional);
  return items.find(({ _id }) => _id === id)?.rangeOccurrences?.at(-1) ?? null;
}

async function read(id: string, at: string, today: number): Promise<Loaded> {
  const reminder = await api.getReminder(id, optional);
  const [chosen, occurrences, progress, snoozedUntil] = await Promise.all([
    readOccurrence(reminder, at, today),
    api.getReminderOccurrences(id, OCCURRENCE_FETCH_LIMIT, optional).catch(() => []),
    api.getReminderProgress(id, optional).catch(() => null),
    getReminderSnooze(id),
  ]);
  return { reminder, chosen, occurrences, progress: progressOf(chosen) ?? progress, snoozedUntil };
}

/** How many people have completed the chosen occurrence: `getReminderProgress` counts for the current one. */
function progressOf(chosen: ReminderRangeOccurrence | null): ReminderProgressEntry[] | null {
  if (chosen?.recipientCount === undefined) return null;
  const { recipientCount, completedCount = 0 } = chosen;
  return [
    { _id: 'completed', count: completedCount },
    { _id: 'pending', count: recipientCount - completedCount },
  ];
}

/** A reminder and its actions, for the occurrence that is due `at`. "" stands for today's, or else the current one. */
export function useReminderDetail(id: string, at: string) {
  const { t } = useTranslation();
  const router = useRouter();
  const leave = useLeaveScreen();
  const toast = useAppToast();
  const { openReminder } = useReminder();
  const [isBusy, setIsBusy] = useState(false);
  // What was completed, here or on the card of a due reminder, stays on the page for the day. With the next
  // occurrence it would show the same button again, and another press would end tomorrow's alert.
  const today = useToday().getTime();
  const [lastKept, setKept] = useState({ at: '', on: 0 });
  const kept = lastKept.on === today ? lastKept : null;
  // A page that stays open overnight goes on with the new day, unless it shows what was still to come.
  const [openedOn] = useState(today);
  const shownAt = kept?.at ?? (openedOn === today || Date.parse(at) >= today ? at : '');
  const { data, error, isLoading, reload } = useLoad(() => read(id, shownAt, today), {
    of: `${id} ${at}`,
    again: kept ?? today,
    keepsUp: useIsFocused(),
  });
  const follow = useEffectEvent((ended: string | null, dueAt?: number) => {
    if (ended !== id || !dueAt || !isSameOccurrence(Date.parse(data?.chosen?.at ?? ''), dueAt)) return;
    setKept({ at: new Date(dueAt).toISOString(), on: today });
  });
  useEffect(() => subscribeReminderEnds((ended, dueAt) => follow(ended, dueAt)), []);
  const followSnooze = useEffectEvent((snoozed: string, until: string | null) => {
    if (snoozed === id && until) void reload();
  });
  useEffect(() => subscribeReminderSnoozes((snoozed, until) => followSnooze(snoozed, until)), []);

  const fail = (what: 'openError' | 'completeError' | 'snoozeError' | 'cancelError', failure: unknown) =>
    toast(t(`remindersPage.detail.${what}`), failure, { icon: 'alert-circle-outline' });
  const succeed = (what: 'completed' | 'snoozed', icon: IconName, values = {}) =>
    toast(t(`remindersPage.detail.${what}`), t(`remindersPage.detail.${what}Body`, values), { icon });

  const giveUp = useEffectEvent(() => {
    // What was read before stays on the screen while there is no connection.
    if (data && hadNoConnection(error)) return;
    fail('openError', error);
    leave();
  });
  useEffect(() => {
    if (error) giveUp();
  }, [error]);

  /** Only one action runs at a time: a second press does nothing. */
  const run = (work: (detail: Loaded) => Promise<unknown>) => async () => {
    if (isBusy || !data) return;
    setIsBusy(true);
    await work(data).finally(() => setIsBusy(false));
  };

  return {
    data,
    isLoading,
    isBusy,
    complete: ({ current }: DetailView) =>
      run(async ({ reminder }) => {
        if (!current) return;
        try {
          await completeOccurrence(reminder._id, current);
          succeed('completed', 'checkmark-circle-outline');
        } catch (failure) {
          fail('completeError', failure);
          await reload();
        }
      })(),
    snooze: ({ current }: DetailView) =>
      run(async ({ reminder }) => {
        if (!current) return;
        try {
          const outcome = await snoozeReminder(reminder, Date.parse(current.scheduledAt), current._id);
          if (outcome === 'nothingOpen') throw new Error(t('remindersPage.due.nothingToComplete'));
          if (outcome === 'completed') succeed('completed', 'checkmark-circle-outline');
          else succeed('snoozed', 'time-outline', { minutes: SNOOZE_MINUTES });
        } catch (failure) {
          fail('snoozeError', failure);
        }
      })(),
    /** Ends the whole series. */
    cancel: run(async ({ reminder }) => {
      try {
        await api.cancelReminder(reminder._id, reminder.__v);
        await endReminderAlerts(reminder._id);
        invalidateReminders(referenceId(reminder.workspaceId));
        router.dismissTo('/reminders');
      } catch (failure) {
        fail('cancelError', failure);
      }
    }),
    edit: ({ state, dueAt }: DetailView) => {
      if (!data) return;
      const { reminder } = data;
      const { source } = reminder;
      openReminder({
        mode: 'edit',
        workspaceId: referenceId(reminder.workspaceId),
        reminder,
        source: source?.type
          ? { ...source, title: t(`remindersPage.sources.${source.type}`, { defaultValue: source.type }) }
          : undefined,
        onSaved: ({ scheduledAt, nextOccurrenceAt }) => {
          // With a new time, the page leaves what was done before. Unless that was overdue, or is still open on its day,
          // it goes on with what comes next, even if an earlier occurrence is open too.
          const staysOpen = state || isSameDay(new Date(scheduledAt ?? ''), new Date(dueAt));
          const next = (!staysOpen && nextOccurrenceAt) || scheduledAt || '';
          if (scheduledAt !== reminder.scheduledAt) setKept({ at: next, on: today });
          else void reload();
        },
      });
    },
  };
}
