import type { Reminder, ReminderOccurrence, ReminderRangeOccurrence, ReminderSource } from '@/data/api';
import { referenceId } from '@/data/identity';
import { currentOccurrence, isActionable } from '@/data/reminders';

export type ReminderDetail = {
  reminder: Reminder;
  occurrences: ReminderOccurrence[];
  /** The occurrence that the screen was opened for. Null stands for the current one. */
  chosen: ReminderRangeOccurrence | null;
  /** The end of a snooze on this device. */
  snoozedUntil: string | null;
};

export type DetailView = {
  /** The occurrence that can be completed or put off. */
  current: ReminderOccurrence | null;
  /** The time of `current` or, without one, of the occurrence that the screen shows. */
  dueAt: number;
  isManager: boolean;
  state: 'overdue' | 'missed' | null;
  needsNewTime: boolean;
  canComplete: boolean;
  canSnooze: boolean;
};

function openOccurrence({ occurrences, chosen }: ReminderDetail): ReminderOccurrence | null {
  if (!chosen) return currentOccurrence(occurrences);
  return occurrences.find((occurrence) => occurrence._id === chosen.id && isActionable(occurrence)) ?? null;
}

export function detailView(detail: ReminderDetail, userId: string, now: number): DetailView {
  const { reminder, occurrences, chosen, ...device } = detail;
  const current = openOccurrence(detail);
  const { myRecipient, scheduledAt = '' } = current ?? {};
  // A snooze that ended before this occurrence was due belongs to an earlier one, or to an early alert.
  const isForCurrent = (until?: string | null) => Date.parse(until ?? '') > Date.parse(scheduledAt);
  const snoozedUntil = [device.snoozedUntil, myRecipient?.snoozedUntil].find(isForCurrent);
  const openAt = Date.parse(snoozedUntil || myRecipient?.scheduledAt || scheduledAt);
  const dueAt = openAt || Date.parse(chosen?.at ?? reminder.scheduledAt ?? reminder.timing?.absolute ?? '');
  const isMissed = chosen
    ? chosen.status === 'missed'
    : !current && occurrences.some(({ effectiveStatus }) => effectiveStatus === 'missed');
  const state = openAt < now ? 'overdue' : isMissed ? 'missed' : null;
  const isManager =
    referenceId(reminder.createdByUserId) === userId || !!reminder.effectivePermissions?.includes('edit');
  const needsNewTime = isManager && state !== null;
  return {
    current,
    dueAt,
    isManager,
    state,
    needsNewTime,
    canComplete: current !== null && current.canComplete !== false,
    canSnooze:
      !needsNewTime &&
      reminder.alerts?.allowSnooze === true &&
      current !== null &&
      current.canSnooze !== false,
  };
}

/** How long ago: rounded to minutes, from 60 minutes on to hours, and from 24 hours on to days. */
export function timeSince(dueAt: number, now: number): { unit: 'minutes' | 'hours' | 'days'; count: number } {
  const minutes = Math.max(1, Math.round((now - dueAt) / 60_000));
  if (minutes < 60) return { unit: 'minutes', count: minutes };
  const hours = Math.round(minutes / 60);
  return hours < 24 ? { unit: 'hours', count: hours } : { unit: 'days', count: Math.round(hours / 24) };
}

/** The screen of what the reminder is about. Null for a type that this app doesn't know. */
export function sourceRoute({ type, id }: ReminderSource): string | null {
  const target = encodeURIComponent(referenceId(id));
  if (type === 'project') return `/tasks/${target}`;
  if (type === 'task' || type === 'subtask') return `/task-detail/${target}`;
  if (type === 'note') return `/blank-note?id=${target}`;
  return type === 'checklist' || type === 'checklistItem' ? `/checklist?id=${target}` : null;
}
