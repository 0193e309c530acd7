import type { Reminder, ReminderSource, ReminderTiming } from '@/data/api';
import { referenceId } from '@/data/identity';
import { getDeviceTimeZone, toMinute } from '@/data/reminders';
import type { ReminderRequest } from '../ReminderProvider';
import { type Duration, NO_DURATION } from './offsets';

const HOUR_MS = 60 * 60 * 1000;

export const REMINDER_FREQUENCIES = [
  'once',
  'daily',
  'weekly',
  'weekdays',
  'monthly',
  'yearly',
  'lastDay',
  'lastBusinessDay',
];

export type ReminderSavePayload = Omit<Reminder, '_id'> & { baseRevision?: number };

export const TITLE_LIMIT = 160;

export type FormValues = {
  title: string;
  description: string;
  at: Date;
  timingMode: 'absolute' | 'sourceRelative';
  relativeOffset: number;
  frequency: string;
  /** Digits, as they are typed. */
  interval: string;
  alertType: 'notification' | 'alarm';
  /** Minutes before, in the order in which they were chosen. */
  preAlerts: number[];
  /** An early alert of any length that is being typed; closing its box keeps it. */
  ownAlert: Duration & { isOpen: boolean };
  allowSnooze: boolean;
  addToPhone: boolean;
};

/** Only a task has a date that a reminder can follow. */
export const canFollowSource = (source: ReminderRequest['source']): boolean =>
  source?.type === 'task' || source?.type === 'subtask';

export function initialValues({ reminder, source }: ReminderRequest, now: number): FormValues {
  const { timing, recurrence, alerts } = reminder ?? {};
  const at = new Date(timing?.absolute ?? Number.NaN);
  const isRelative = timing?.mode === 'sourceRelative' && canFollowSource(source);
  return {
    title: (reminder?.title || (source?.title ? `${source.title} için hatırlatıcı` : '')).slice(
      0,
      TITLE_LIMIT,
    ),
    description: reminder?.description ?? '',
    at: Number.isNaN(at.getTime()) ? new Date(now + HOUR_MS) : at,
    timingMode: isRelative ? 'sourceRelative' : 'absolute',
    relativeOffset: timing?.sourceRelative?.offsetMinutes ?? -60,
    frequency: recurrence?.frequency ?? 'once',
    interval: String(recurrence?.interval ?? 1),
    alertType: alerts?.type ?? 'notification',
    preAlerts: alerts?.offsetsMinutes?.length ? alerts.offsetsMinutes : [0],
    ownAlert: { isOpen: false, ...NO_DURATION },
    allowSnooze: alerts?.allowSnooze !== false,
    addToPhone: false,
  };
}

function timingOf({ timingMode, at, relativeOffset }: FormValues): ReminderTiming {
  const zone = { timeZoneMode: 'fixed', timeZone: getDeviceTimeZone() } as const;
  if (timingMode === 'sourceRelative') {
    return {
      mode: timingMode,
      sourceRelative: { dateField: 'dueDate', offsetMinutes: relativeOffset },
      ...zone,
    };
  }
  return { mode: timingMode, absolute: new Date(toMinute(at.getTime())).toISOString(), ...zone };
}

const sourceOf = ({ type, id, itemId }: ReminderSource) => ({
  type,
  id: referenceId(id),
  ...(itemId ? { itemId } : {}),
});

/** What is saved, without the mark that tells one save from another. */
export function payloadOf(
  values: FormValues,
  { mode, reminder, source }: ReminderRequest,
  workspaceId: string,
): ReminderSavePayload {
  const frequency = values.timingMode === 'sourceRelative' ? 'once' : values.frequency;
  const edited = mode === 'edit' ? reminder : undefined;
  return {
    workspaceId,
    title: values.title.trim(),
    description: values.description.trim(),
    ...(source ? { source: sourceOf(source) } : {}),
    // The form has no fields for these: whoever else receives a reminder still does after an edit.
    audience: edited?.audience ?? {
      type: 'self',
      userIds: [],
      membershipPolicy: frequency === 'once' ? 'fixed' : 'dynamic',
    },
    completionMode: edited?.completionMode ?? 'individual',
    timing: timingOf(values),
    recurrence: { frequency, interval: Math.max(1, Number.parseInt(values.interval, 10) || 1) },
    alerts: {
      type: values.alertType,
      offsetsMinutes: values.preAlerts,
      allowSnooze: values.allowSnooze,
    },
    ...(edited ? { baseRevision: edited.__v } : {}),
  };
}
