import type { Env } from '../env.ts';
import { userByEmail } from '../rules/accounts.ts';
import { audienceOf, occurrencesOf, plan } from '../rules/reminders.ts';
import type { Reminder } from '../store/types.ts';
import type { ReminderSeed, SeedIds } from './types.ts';

export function plantReminder(env: Env, ids: SeedIds, seed: ReminderSeed): string {
  const { data } = env;
  const person = (email: string) => {
    const user = userByEmail(env, email);
    if (!user) throw new Error(`Nobody has the address ${email}`);
    return user.id;
  };
  const ownerId = person(seed.owner);
  const own = data.workspaces.by('owner', ownerId).find((row) => row.type === 'personal');
  const named = [...data.workspaces.all()].find((row) => row.name === seed.workspace);
  const source = seed.source && {
    type: seed.source.type,
    id: ids[`${seed.source.type}s`][seed.source.title] ?? '',
  };
  const at = env.stamp();
  const { audience = [] } = seed;
  const userIds = audience === 'all' ? [] : audience.map(person);
  const reminder: Reminder = {
    id: env.id(),
    revision: 1,
    revisionBy: {},
    createdAt: at,
    updatedAt: at,
    workspaceId: (source && data.find(source.type, source.id)?.workspaceId) ?? named?.id ?? own?.id ?? '',
    ownerId,
    title: seed.title,
    description: seed.description ?? '',
    source: source ?? null,
    timing: {
      mode: 'absolute',
      absolute: seed.at,
      offsetMinutes: 0,
      timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    },
    recurrence: { frequency: seed.frequency ?? 'once', interval: seed.interval ?? 1 },
    alerts: {
      type: seed.isAlarm ? 'alarm' : 'notification',
      offsetsMinutes: seed.offsetsMinutes ?? [0],
      allowSnooze: true,
    },
    audience: {
      type: audience === 'all' ? 'all' : userIds.length > 0 ? 'selected' : 'self',
      userIds,
      membershipPolicy: 'fixed',
    },
    completionMode: seed.completionMode ?? 'individual',
    recipients: [],
    startsAt: seed.at,
    cancelledAt: null,
  };
  plan(env, { ...reminder, recipients: audienceOf(env, reminder) });
  const due = occurrencesOf(env, reminder).findLast((row) => row.isDue);
  for (const email of due ? (seed.completedBy ?? []) : []) {
    const { recipients, ...row } = data.occurrences.get(due?.id)!;
    const part = { revision: 1, completedAt: at, snoozedUntil: null };
    data.occurrences.put({ ...row, recipients: { ...recipients, [person(email)]: part } });
  }
  return reminder.id;
}
