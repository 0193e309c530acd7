import type { Reminder, ReminderSource, ReminderTiming } from '@/data/api';
import { getDeviceTimeZone } from '@/data/device-time';
import { referenceId } from '@/data/identity';
import { toMinute } from '@/data/reminders';
import type { ReminderRequest } from '../ReminderProvider';
import { type Duration, minutesOf, NO_DURATION } from './offsets';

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
] as const;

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
  /** An early alert of any length that is being typed. It is kept when its box is closed. */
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

function timingOf({ timingMode, at, relativeOffset }: FormValues, timeZone: string): ReminderTiming {
  const zone = { timeZoneMode: 'fixed', timeZone } as const;
  if (timingMode === 'sourceRelative') {
    return {
      mode: timingMode,
      sourceRelative: { dateField: 'dueDate', offsetMinutes: relativeOffset },
      ...zone,
    };
  }
  return { mode: timingMode, absolute: new Date(toMinute(at.getTime())).toISOString(), ...zone };
}

function recurrenceOf({ timingMode, frequency, interval }: FormValues) {
  return {
    frequency: timingMode === 'sourceRelative' ? 'once' : frequency,
    interval: Math.max(1, Number.parseInt(interval, 10) || 1),
  };
}

/** An edit that changes no time keeps the time zone: a title typed abroad must not move the reminder. */
function timeZoneOf(values: FormValues, { mode, ...request }: ReminderRequest): string {
  const kept = mode === 'edit' && request.reminder?.timing?.timeZone;
  const timeIn = (its: FormValues) => JSON.stringify([timingOf(its, ''), recurrenceOf(its)]);
  return kept && timeIn(values) === timeIn(initialValues(request, 0)) ? kept : getDeviceTimeZone();
}

/** An early alert that is still being typed counts too: the keyboard hides the button that adds it, but not "Save". */
function offsetsOf({ preAlerts, ownAlert }: FormValues): number[] {
  const typed = ownAlert.isOpen ? minutesOf(ownAlert) : 0;
  return typed > 0 ? [...new Set([...preAlerts, typed])] : preAlerts;
}

const sourceOf = ({ type, id, itemId }: ReminderSource) => ({
  type,
  id: referenceId(id),
  ...(itemId ? { itemId } : {}),
});

/** The body of a save, without its `clientOperationId`. */
export function payloadOf(
  values: FormValues,
  request: ReminderRequest,
  workspaceId: string,
): ReminderSavePayload {
  const { mode, reminder, source } = request;
  const recurrence = recurrenceOf(values);
  const edited = mode === 'edit' ? reminder : undefined;
  return {
    workspaceId,
    title: values.title.trim(),
    description: values.description.trim(),
    ...(source ? { source: sourceOf(source) } : {}),
    // The form has no fields for these. An edit keeps them, and with them the other recipients.
    audience: edited?.audience ?? {
      type: 'self',
      userIds: [],
      membershipPolicy: recurrence.frequency === 'once' ? 'fixed' : 'dynamic',
    },
    completionMode: edited?.completionMode ?? 'individual',
    timing: timingOf(values, timeZoneOf(values, request)),
    recurrence,
    alerts: {
      type: values.alertType,
      offsetsMinutes: offsetsOf(values),
      allowSnooze: values.allowSnooze,
    },
    ...(edited ? { baseRevision: edited.__v } : {}),
  };
}
