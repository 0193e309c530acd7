/*
 * Turns one seeded reminder into a full record, plans it, and fills in past occurrences that
 * people have completed. Names and addresses are resolved to ids first, so accounts, workspaces
 * and any source task or note must be stored before.
 */
import type { Env } from '../env.ts';
import { userByEmail } from '../rules/people/accounts.ts';
import { audienceOf, occurrencesOf, plan } from '../rules/reminders/planning.ts';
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
  // The type plus an s picks the table of ids: `task` leads to `ids.tasks`, then the title to the
  // id.
  const source = seed.source && {
    type: seed.source.type,
    id: ids[`${seed.source.type}s`][seed.source.title] ?? '',
  };
  const at = env.stamp();
  const { audience = [] } = seed;
  // An empty list can mean two things, so `audience.type` tells them apart: `all` for everybody,
  // `self` when nobody is named.
  const userIds = audience === 'all' ? [] : audience.map(person);
  const reminder: Reminder = {
    id: env.id(),
    revision: 1,
    revisionBy: {},
    createdAt: at,
    updatedAt: seed.updatedAt ?? at,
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
  // The recipients are worked out from the reminder, so it is first built with none.
  plan(env, { ...reminder, recipients: audienceOf(env, reminder) });
  for (const { recipients, ...row } of occurrencesOf(env, reminder).filter(({ isDue }) => isDue)) {
    const part = { revision: 1, completedAt: row.at, snoozedUntil: null };
    const done = (seed.completedBy ?? []).map((email) => [person(email), part]);
    // People in `completedBy` replace their entry among the recipients, done at the time of the
    // occurrence.
    data.occurrences.put({ ...row, recipients: { ...recipients, ...Object.fromEntries(done) } });
  }
  return reminder.id;
}
