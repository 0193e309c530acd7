import type { Body } from '../../body.ts';
import type { Call } from '../../calls.ts';
import { againstRule, unreadable } from '../../refusals.ts';
import type { Frequency, Reminder } from '../../store/types.ts';
import { findItem } from '../item-access.ts';
import { readPeople } from '../people/read-people.ts';
import { find, findProject } from '../records.ts';
import { isTimeZone } from './recurrence.ts';

const frequencies: readonly Frequency[] = [
  'once',
  'daily',
  'weekly',
  'weekdays',
  'monthly',
  'yearly',
  'lastDay',
  'lastBusinessDay',
];
const mostOffsets = 100;
const sourceTypes = ['project', 'task', 'subtask', 'note', 'checklist', 'checklistItem'] as const;

/** The fields that the body names; in a change the others stay as they are. */
export function readReminder(call: Call, stored?: Reminder): Partial<Reminder> {
  const body = call.body.changing(stored);
  const fields: Partial<Reminder> = {};
  if (body.has('title')) fields.title = body.needText('title');
  if (body.has('description')) fields.description = body.text('description');
  if (body.has('completionMode'))
    fields.completionMode = body.choice('completionMode', ['individual', 'shared']);
  const timing = body.record('timing');
  if (timing) fields.timing = readTiming(timing);
  const recurrence = body.record('recurrence');
  if (recurrence) fields.recurrence = readRecurrence(recurrence);
  const alerts = body.record('alerts');
  if (alerts) fields.alerts = readAlerts(alerts);
  const audience = body.record('audience');
  if (audience) fields.audience = readAudience(call, audience);
  return fields;
}

function readTiming(body: Body): Reminder['timing'] {
  const mode = body.choice('mode', ['absolute', 'sourceRelative'] as const) ?? 'absolute';
  const absolute = body.date('absolute') ?? null;
  const timeZone = body.text('timeZone') || 'UTC';
  if (!isTimeZone(timeZone)) throw unreadable('The time zone of this reminder is not known.');
  if (mode === 'absolute' && !(Date.parse(absolute ?? '') > 0)) {
    throw unreadable('Please choose when you want to be reminded.');
  }
  const offsetMinutes = body.record('sourceRelative')?.number('offsetMinutes') ?? 0;
  return { mode, absolute: mode === 'absolute' ? absolute : null, offsetMinutes, timeZone };
}

function readRecurrence(body: Body): Reminder['recurrence'] {
  const interval = Math.floor(body.number('interval') ?? 1);
  if (interval < 1) throw againstRule('A reminder repeats after one period at the earliest.');
  return { frequency: body.choice('frequency', frequencies) ?? 'once', interval };
}

function readAlerts(body: Body): Reminder['alerts'] {
  const offsets = body.list('offsetsMinutes') ?? [];
  if (!offsets.every((offset) => Number.isFinite(offset)))
    throw unreadable('The early alerts could not be read.');
  if (offsets.length > mostOffsets) throw againstRule(`A reminder can ring up to ${mostOffsets} times.`);
  return {
    type: body.choice('type', ['notification', 'alarm'] as const) ?? 'notification',
    offsetsMinutes: offsets.length > 0 ? (offsets as number[]) : [0],
    allowSnooze: body.flag('allowSnooze') ?? true,
  };
}

function readAudience(call: Call, body: Body): Reminder['audience'] {
  const type = body.choice('type', ['self', 'all', 'selected'] as const) ?? 'self';
  return {
    type,
    userIds: (type === 'selected' && readPeople(call, body, 'userIds')) || [],
    membershipPolicy: body.choice('membershipPolicy', ['fixed', 'dynamic'] as const) ?? 'fixed',
  };
}

/** What the reminder is about, with its workspace. The caller must have access to it. */
export function readSource(call: Call): Pick<Reminder, 'source' | 'workspaceId'> | undefined {
  const source = call.body.record('source');
  if (!source) return undefined;
  const type = source.choice('type', sourceTypes);
  const id = source.reference('id');
  if (!type || !id) throw unreadable('The reminder does not say what it is about.');
  if (type === 'checklistItem') {
    const itemId = source.reference('itemId') ?? '';
    const { workspaceId } = findItem(call, id, itemId).checklist;
    return { source: { type, id, itemId }, workspaceId };
  }
  const { workspaceId } =
    type === 'project' ? findProject(call, id) : find(call, type === 'subtask' ? 'task' : type, id);
  return { source: { type, id }, workspaceId };
}
