import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { api, type Reminder } from '@/data/api';
import { getLocalReminderNotifications } from '@/data/badges';
import { completeReminder, endAllReminderAlerts, getReminderSnooze } from '@/data/reminders';
import { endSession, saveAuth } from '@/data/session';
import { loadAlarms, testAlarms } from '@/platform/alerts/alarms.node';
import { getNotificationsModule, testNotifications } from '@/platform/alerts/notifications.node';
import { testSystemPages } from '@/platform/alerts/system-pages.node';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings.node';
import { startTestServer } from '../../../server/testing';
import { addPhoneAlarm, getAlarmSound, restoreAlerts } from './alerts';
import { closeDue, completeDue, dueCard, snoozeDue, watchReminderEnds } from './due/due-card';
import { checkReminders, showDelivered } from './due/due-check';
import { createReminderWatch } from './due/reminder-watch';
import { type FormValues, initialValues, payloadOf } from './form/form-values';
import { createOperationIds, saveReminder } from './form/save-reminder';
import { registerPushNotifications } from './push-registration';

// A Thursday.
const nine = Date.parse('2026-06-04T09:00:00.000Z');
const minute = 60_000;
const day = 24 * 60 * minute;
const ada = 'ada@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let stop: () => void;

// The order counts: the clock is faked before the server starts and the sign-in is made, so that
// both begin at `nine`. The session is saved before the watch for ended reminders starts.
beforeEach(async () => {
  vi.useFakeTimers({ now: nine });
  device.erase();
  device.timeZone = 'UTC';
  // These objects belong to their modules and outlive a test. They are changed in place, because
  // the code under test holds the same objects and wouldn't see new ones.
  Object.assign(testNotifications, { scheduled: [], isPermitted: true, mayRingOnTime: true });
  Object.assign(testAlarms, { scheduled: [], shown: [], isAvailable: true });
  server = await startTestServer({
    people: [{ email: ada }, { email: 'bo@example.com' }],
    workspaces: [{ name: 'Acme', members: { [ada]: 'owner', 'bo@example.com': 'member' } }],
    projects: [{ name: 'Bakery', owner: ada, tasks: [{ title: 'Oven' }] }],
  });
  // Tests move the clock by hours and days. A token of 90 days, here 7,776,000 seconds, doesn't
  // run out on the way, so no test has to deal with a refresh.
  await server.control.setSessions({ accessTokenSeconds: (90 * day) / 1000 });
  // Requests skip the network: the base address is cut off, and the rest of the path goes straight
  // to the server's app. Tests replace this function to play a lost or slow connection.
  device.fetch = async (url, init) => server.app.request(url.slice(API_URL.length), init);
  const { token, user, refreshToken } = await api.socialLogin('google', { idToken: ada });
  await saveAuth(token, user, refreshToken);
  stop = watchReminderEnds();
});
// The alerts are ended while the clock is still fake and the watch still listens. Real timers come
// back last.
afterEach(async () => {
  await endAllReminderAlerts();
  stop();
  vi.useRealTimers();
});

/**
 * A function, not a constant, as the ids exist only once the server of the current test has
 * started.
 */
const source = () => ({ type: 'task' as const, id: server.ids.tasks.Oven!, title: 'Oven' });
/**
 * Builds what the form would send: the form's starting values, with `fields` laid over them. With
 * a `reminder` the form is in edit mode and starts from that reminder, so an edit names only what
 * changes.
 */
const payload = (fields: Partial<FormValues> = {}, reminder?: Reminder) => {
  const request = { mode: reminder ? ('edit' as const) : ('create' as const), reminder, source: source() };
  return payloadOf({ ...initialValues(request, nine), ...fields }, request, '');
};
/**
 * A random operation id makes each call an operation of its own, so two saves with the same fields
 * give two reminders unless `edited` is passed.
 */
const save = async (fields: Partial<FormValues> = {}, edited?: Reminder) =>
  (await saveReminder(payload(fields, edited), `${Math.random()}`, edited)).reminder;
/**
 * The 45 seconds are there on purpose: 10:30:45 has to ring at 10:30:00, which shows that seconds
 * are cut off rather than rounded up.
 */
const in90Minutes = { at: new Date(nine + 90 * minute + 45_000) };
/**
 * Joins both kinds of alert into one sorted list of day and time, such as `04T10:30:00`. The month
 * is cut off, so the order is that of time only within one month. Two alerts at the same time
 * appear twice, which is how a duplicate shows up.
 */
const rings = () =>
  [...testNotifications.scheduled, ...testAlarms.scheduled]
    .map(({ at }) => new Date(at).toISOString().slice(8, 19))
    .sort();
const check = () => checkReminders(() => false);
/**
 * Takes a moment, not a duration, and it must not lie before the current fake time. Timers that
 * fall due on the way run too, so a snoozed card can come back without a check.
 */
const passUntil = (time: number) => vi.advanceTimersByTimeAsync(time - Date.now());
const states = async ({ _id }: Reminder) =>
  (await api.getReminderOccurrences(_id)).map(({ effectiveStatus }) => effectiveStatus);

test('a saved reminder rings at its whole minutes, once, and no more when it follows a date', async () => {
  // 10:30 with early alerts of 0 and 10 minutes gives 10:30 and 10:20. The second save with the
  // same fields edits the reminder, so its alerts are replaced and not doubled.
  const fields = { ...in90Minutes, preAlerts: [0, 10] };
  const reminder = await save(fields);
  expect(rings()).toEqual(['04T10:20:00', '04T10:30:00']);
  await save(fields, reminder);
  expect(rings()).toEqual(['04T10:20:00', '04T10:30:00']);
  await save({ ...fields, timingMode: 'sourceRelative' }, reminder);
  expect(rings()).toEqual([]);
  // Two days after Thursday the 4th is a Saturday. On weekdays the first occurrence is therefore
  // Monday the 8th.
  await save({ at: new Date(nine + 2 * day), frequency: 'weekdays' });
  expect(rings()).toEqual(['08T09:00:00']);
});

test('an early alert that was typed but not added rings too, unless its box was closed', async () => {
  // One hour and five minutes are 65 minutes, and 10:30 less 65 minutes is 9:25. The empty `days`
  // counts as none. The second save keeps the typed numbers but closes the box, and that alone
  // takes the alert away.
  const ownAlert = { isOpen: true, days: '', hours: '1', minutes: '5' };
  const reminder = await save({ ...in90Minutes, ownAlert });
  expect(rings()).toEqual(['04T09:25:00', '04T10:30:00']);
  await save({ ...in90Minutes, preAlerts: [0], ownAlert: { ...ownAlert, isOpen: false } }, reminder);
  expect(rings()).toEqual(['04T10:30:00']);
});

/**
 * Lists one time on days that follow each other: `daysFrom(5, 14, '10:30')` runs from
 * `05T10:30:00` to `18T10:30:00`. Days are padded to two digits to match `rings()`. It doesn't
 * pass into the next month.
 */
const daysFrom = (first: number, count: number, time: string) =>
  Array.from({ length: count }, (_, i) => `${String(first + i).padStart(2, '0')}T${time}:00`);

describe('the alerts of this phone follow the reminders', () => {
  const elsewhere = () => server.signIn(ada);
  const pathOf = ({ _id }: Reminder) => `/api/reminders/${_id}`;
  const daily = { ...in90Minutes, frequency: 'daily' };

  // Each row holds a name, the steps that change something, and the times that must ring after one
  // more check. The steps may leave the phone out of date, since the check is what brings it in
  // line with the server.
  test.each<[string, () => Promise<unknown>, string[]]>([
    [
      'signed out and in again',
      async () => {
        await save(in90Minutes);
        await endAllReminderAlerts();
      },
      ['04T10:30:00'],
    ],
    [
      'moved on another device',
      async () => {
        // The change is made through a second session, so this phone hears nothing of it and still
        // holds 10:30 until the check.
        const timing = { mode: 'absolute', absolute: '2026-06-05T08:00:00.000Z' };
        await (await elsewhere()).patch(pathOf(await save(in90Minutes)), { timing });
      },
      ['05T08:00:00'],
    ],
    [
      'cancelled on another device',
      async () => (await elsewhere()).delete(pathOf(await save(in90Minutes))),
      [],
    ],
    [
      'its project put into the trash on another device',
      async () => {
        await save({ ...daily, alertType: 'alarm' });
        await (await elsewhere()).delete('/api/projects', { id: server.ids.projects.Bakery });
      },
      [],
    ],
    [
      'its project restored, and one time passed in the trash',
      async () => {
        // Both reminders were due at 10:30 while the project was in the trash, and the clock
        // stands at 10:40 when it comes back. The one-time reminder is shown late, while the daily
        // one starts again on the 5th and fills 14 days, up to the 18th.
        const web = await elsewhere();
        await save(daily);
        const once = await save(in90Minutes);
        await web.delete('/api/projects', { id: server.ids.projects.Bakery });
        await check();
        await passUntil(nine + 100 * minute);
        await web.patch('/api/projects', { id: server.ids.projects.Bakery, action: 'restore' });
        await check();
        // The series goes on tomorrow. What comes once isn't lost.
        expect(dueCard.get().due?._id).toBe(once._id);
      },
      daysFrom(5, 14, '10:30'),
    ],
    [
      'set in a browser',
      async () => (await elsewhere()).post('/api/reminders', payload(in90Minutes)),
      ['04T10:30:00'],
    ],
    ['an alarm that repeats', () => save({ ...daily, alertType: 'alarm' }), daysFrom(4, 14, '10:30')],
    ['a plain reminder that repeats, where no push comes', () => save(daily), daysFrom(4, 14, '10:30')],
    [
      'a plain reminder that repeats, where the server tells the later occurrences',
      async () => {
        // With pushes registered, the phone keeps both alerts of the first day, 10:00 and 10:30.
        // For the 13 days after it, it sets just the early alert at 10:00 and leaves 10:30 to the
        // server.
        await save({ ...daily, preAlerts: [0, 30] });
        await registerPushNotifications();
      },
      ['04T10:00:00', '04T10:30:00', ...daysFrom(5, 13, '10:00')],
    ],
    [
      'an early alert at the very time of the occurrence before, which the server tells',
      async () => {
        // An early alert of 24 hours for the 5th falls on the 4th at 10:30, the very time of that
        // day's occurrence. One alert is enough there, and the later ones coincide in the same way
        // with occurrences that the server tells.
        await save({ ...daily, preAlerts: [0, 24 * 60] });
        await registerPushNotifications();
      },
      ['04T10:30:00'],
    ],
    [
      "a colleague's reminder that was put off here",
      async () => {
        // `source: undefined` has to be spread after the payload, as it takes away the task that
        // the payload names. The reminder then belongs to the workspace and goes to all its
        // members.
        const team = {
          workspaceId: server.ids.workspaces.Acme,
          audience: { type: 'all' },
          source: undefined,
        };
        await (await server.signIn('bo@example.com')).post('/api/reminders', {
          ...payload(in90Minutes),
          ...team,
        });
        // Put off at 10:35 for 15 minutes, it rings at 10:50. The alert still carries 10:30 as
        // `snoozedFrom`, which ties it to the occurrence it came from.
        await passUntil(nine + 95 * minute);
        await check();
        await snoozeDue();
        expect(testNotifications.scheduled[0]?.data.snoozedFrom).toBe(nine + 90 * minute);
      },
      ['04T10:50:00'],
    ],
    [
      'saved while an older list was on its way',
      async () => {
        const online = device.fetch;
        const [listed, saved] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
        // Holds back the answer to the list after the server has given it, so that it is certain
        // to lack the reminder saved meanwhile. `listed` tells that the old answer exists, and
        // `saved` lets it through. The check must not take its gap for a deleted reminder and
        // cancel the new alert.
        device.fetch = async (url, init) => {
          const answer = await online(url, init);
          if (!url.includes('/api/reminders?')) return answer;
          listed.resolve();
          await saved.promise;
          return answer;
        };
        const older = check();
        await listed.promise;
        await save(in90Minutes);
        saved.resolve();
        await older;
        expect(rings()).toEqual(['04T10:30:00']);
      },
      ['04T10:30:00'],
    ],
  ])('%s', async (_name, live, expected) => {
    await live();
    await check();
    expect(rings()).toEqual(expected);
    // Kept to compare by identity. An alert that was cancelled and set again with equal values
    // would be another object, and the comparison would fail.
    const held = [...testNotifications.scheduled, ...testAlarms.scheduled];
    await check();
    // Alerts that exist already aren't set again.
    expect(
      [...testNotifications.scheduled, ...testAlarms.scheduled].every((alert, i) => alert === held[i]),
    ).toBe(true);
  });

  test('a phone holds 400 alerts at most, and keeps what a full page leaves out', async () => {
    const web = await elsewhere();
    const set = (fields: Partial<FormValues>) => web.post('/api/reminders', payload(fields));
    // This one lies later than the 100 that follow, so it is what a full page of the list leaves
    // out. The 101 alerts after the check show that its absence there doesn't cancel it.
    await save({ at: new Date(nine + 40 * day) });
    for (let i = 0; i < 100; i += 1) await set({ at: new Date(nine + 30 * day) });
    await check();
    expect(rings()).toHaveLength(101);
    // Thirty daily alarms of 14 days want 420 alerts, which alone is over the limit of 400. The
    // reminders at 30 and 40 days lie after all of those, so the 400 that stay are alarms.
    for (let i = 0; i < 30; i += 1) await set({ ...daily, alertType: 'alarm' });
    await check();
    expect(rings()).toHaveLength(400);
    expect(testAlarms.scheduled).toHaveLength(400);
  });

  test('an alert that is set anew is missing at no moment, as the phone may end the app', async () => {
    const reminder = await save(in90Minutes);
    // Collects what would ring after every call that sets or cancels an alert. Old and new may
    // overlap for a moment, so equal times are merged first. Cancelling before setting would add
    // an empty entry, and the last comparison would fail.
    const steps = new Set<string>();
    const spies = [(await getNotificationsModule())!, (await loadAlarms())!].flatMap((service) =>
      (['schedule', 'cancel'] as const).map((name) => {
        const run = service[name] as (about: unknown) => Promise<void>;
        return vi.spyOn(service, name).mockImplementation(async (about: unknown) => {
          await run(about);
          steps.add([...new Set(rings())].join());
        });
      }),
    );
    await restoreAlerts();
    // Changing the kind moves the alert from one service to the other. The new one has to be set
    // there before the old one is cancelled here, which is why both services are spied on.
    for (const alertType of ['alarm', 'notification'] as const) {
      await save({ ...in90Minutes, alertType }, reminder);
      expect(rings()).toEqual(['04T10:30:00']);
      await restoreAlerts();
    }
    for (const spy of spies) spy.mockRestore();
    expect([...steps]).toEqual(['04T10:30:00']);
  });

  test('signing out stops what is being set', async () => {
    await save({ ...daily, alertType: 'alarm' });
    await check();
    const alarms = (await loadAlarms())!;
    // Taken before the spy is put in place. Calling `alarms.schedule` inside the spy would call
    // the spy again without end.
    const { schedule } = alarms;
    for (const set of [restoreAlerts, check]) {
      let end: Promise<unknown> | undefined;
      const spy = vi.spyOn(alarms, 'schedule').mockImplementation(async (alarm) => {
        await schedule(alarm);
        // Signs out in the middle of the first call, and `??=` keeps it to that one time. It isn't
        // awaited here, since signing out may itself wait for the work that is under way.
        end ??= Promise.all([endSession(), endAllReminderAlerts()]);
      });
      await set();
      await end;
      // Exactly one call means that the remaining days of the series were given up. The empty list
      // means that the alarm which was already set is gone too.
      expect([spy.mock.calls.length, rings()]).toEqual([1, []]);
      spy.mockRestore();
    }
  });
});

test('an alarm takes the screen, or rings as a notification where it can not', async () => {
  await save({ ...in90Minutes, alertType: 'alarm' });
  expect(testAlarms.scheduled).toMatchObject([
    { title: 'Oven için hatırlatıcı', channelId: 'reminder-alarm' },
  ]);
  expect(testAlarms.scheduled[0]?.data.deepLink).toMatch(/^tenvolis:\/\/reminders\//);
  // Without the alarm service the same reminder becomes a notification that carries the alarm's
  // sound and is marked `isAlarm`.
  testAlarms.isAvailable = false;
  await save({ ...in90Minutes, alertType: 'alarm' });
  expect(testNotifications.scheduled).toMatchObject([{ sound: 'alarm_classic.wav', isAlarm: true }]);

  const clock = (wait: number) =>
    addPhoneAlarm({
      title: 'Up',
      timing: { mode: 'absolute', absolute: new Date(nine + wait).toISOString() },
    });
  // The phone's clock takes a time after now and up to 24 hours ahead. Exactly one day is still
  // accepted, one millisecond more is too far, and the current moment counts as past. The list of
  // clock alarms shows that the two refused ones never reached the system.
  expect(await Promise.all([clock(day), clock(day + 1), clock(0)])).toEqual(['added', 'tooFar', 'past']);
  expect(testSystemPages.clockAlarms).toEqual(['2026-06-05T09:00:00.000Z Up']);
});

test.each([
  ['set here', () => save(in90Minutes)],
  ['set on another device', () => api.createReminder(payload(in90Minutes)).then(check)],
])(
  'a reminder %s gets its alert before the user is asked about exact times, and again once they are allowed',
  async (_, set) => {
    testNotifications.mayRingOnTime = false;
    const back = Promise.withResolvers<void>();
    const notifications = (await getNotificationsModule())!;
    // The question stays open until `back` is resolved, so the alert must already be set while the
    // user is still away on the system's page.
    const ask = vi.spyOn(notifications, 'askToRingOnTime').mockReturnValueOnce(back.promise);
    await set();
    await vi.waitUntil(() => ask.mock.calls.length > 0);
    expect(rings()).toEqual(['04T10:30:00']);
    const [inexact] = testNotifications.scheduled;
    testNotifications.mayRingOnTime = true;
    back.resolve();
    // The time is the same before and after, so only identity tells the exact alert from the
    // inexact one it replaces.
    await vi.waitUntil(() => !testNotifications.scheduled.includes(inexact!) && rings().length > 0);
    expect(rings()).toEqual(['04T10:30:00']);
  },
);

test('whoever has not seen the question about exact times is asked at the next return, and nobody twice', async () => {
  testNotifications.mayRingOnTime = false;
  const notifications = (await getNotificationsModule())!;
  const ask = vi.spyOn(notifications, 'askToRingOnTime');
  // The first try fails before the user sees anything, so it must not count as asked. The second
  // sends the app to the background and back, as opening a system page does, and that one counts.
  ask.mockRejectedValueOnce(new Error('The page could not open.')).mockImplementation(async () => {
    device.setAppState('background');
    device.setAppState('active');
  });
  const asked = async () => {
    await check();
    await vi.advanceTimersByTimeAsync(1);
    return ask.mock.calls.length;
  };
  // Saved while the app is in the background, so the save itself asks nothing and the question is
  // left for the return.
  device.setAppState('background');
  await save(in90Minutes);
  device.setAppState('active');
  // The calls run one after another and the count adds up: the failed question, the one that was
  // seen, and then no further one.
  expect([await asked(), await asked(), await asked()]).toEqual([1, 2, 2]);
  ask.mockRestore();
});

test('a stored alarm sound counts only while the app has it', async () => {
  const soundFor = (stored: string) => {
    device.keyValues.set('vemra:reminder-alarm-sound:v1', stored);
    return getAlarmSound();
  };
  // `default` stands for itself and needs no sound of the app. A stored name that the app doesn't
  // know falls back to the classic alarm.
  expect(await soundFor('default')).toBe('default');
  expect(await soundFor('alarm_gone.wav')).toBe('alarm_classic.wav');
});

test('whoever refuses notifications and allows them later gets pushes', async () => {
  testNotifications.isPermitted = false;
  expect(await registerPushNotifications()).toBeNull();
  testNotifications.isPermitted = true;
  expect(await registerPushNotifications()).toMatch('push-token');
});

test('this phone rings by itself until the server knows where to send its pushes', async () => {
  await save({ ...in90Minutes, frequency: 'daily' });
  // The server refuses the first registration once, with a 503. Until it has accepted one, the
  // phone sets all 14 days itself. After that it keeps just today's alert, as the server tells the
  // rest.
  await server.control.trouble({ method: 'POST', path: '/api/push-devices', status: 503, times: 1 });
  await expect(registerPushNotifications()).rejects.toThrow();
  await check();
  expect(rings()).toHaveLength(14);
  await registerPushNotifications();
  await check();
  expect(rings()).toHaveLength(1);
});

test('a due reminder is shown once, put off without a connection, and quiet once it is done', async () => {
  const reminder = await save(in90Minutes);
  await passUntil(nine + 120 * minute);
  await check();
  // The card carries the time of the occurrence, 10:30, and not 11:00, when the check found it.
  expect(dueCard.get().due).toMatchObject({ _id: reminder._id, _dueTrigger: nine + 90 * minute });

  const online = device.fetch;
  // Putting off must work on the device alone. At 11:00 it sets the reminder to 11:15, and the
  // check made once the connection is back must not bring the card out early.
  device.fetch = async () => Promise.reject(new TypeError('Network request failed'));
  await snoozeDue();
  expect(dueCard.get().due).toBeNull();
  device.fetch = online;
  await check();
  expect(dueCard.get().due).toBeNull();
  // At 11:15 the card comes back by a timer, without a check.
  await passUntil(nine + 135 * minute);
  expect(dueCard.get().due?._id).toBe(reminder._id);

  expect(await completeDue()).toBe('completed');
  expect([dueCard.get().due, await getReminderSnooze(reminder._id), rings()]).toEqual([null, null, []]);
  await passUntil(nine + 300 * minute);
  await check();
  expect(dueCard.get().due).toBeNull();
});

test('a start without a connection sets the alerts again that the phone has forgotten', async () => {
  await save({ ...in90Minutes, frequency: 'daily', alertType: 'alarm' });
  await check();
  await passUntil(nine + 100 * minute);
  const set = vi.spyOn((await loadAlarms())!, 'schedule');
  device.fetch = async () => Promise.reject(new TypeError('Network request failed'));
  // Each watch is started and stopped at once. The alerts must still be set, from what the device
  // has stored, since the server can't be reached.
  const watch = createReminderWatch();
  watch.start()();
  watch.start()();
  await vi.advanceTimersByTimeAsync(0);
  const dates = set.mock.calls.map(([{ at }]) => new Date(at).getUTCDate());
  // It is 10:40 on the 4th, so that day's alarm is over and the 5th to the 17th remain. Each date
  // appears once, although two starts asked for the alerts.
  expect(dates).toEqual([5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17]);
  set.mockRestore();
});

test('a reminder that was set elsewhere is shown when it comes due while the app is open', async () => {
  const watch = createReminderWatch();
  const stopWatching = watch.start();
  await (await server.signIn(ada)).post('/api/reminders', payload(in90Minutes));
  // One request fails with a 503, and the test calls no check after it. The watch has to look
  // again by itself in time for 10:30.
  await server.control.trouble({ path: '/api/reminders', status: 503, times: 1 });
  watch.look(0);
  await passUntil(nine + 89 * minute);
  expect(dueCard.get().due).toBeNull();
  await passUntil(nine + 91 * minute);
  expect(dueCard.get().due).toMatchObject({ _dueTrigger: nine + 90 * minute });
  stopWatching();
});

test('a card that is put off and then closed leaves nothing unread, and comes no more', async () => {
  const unread = async () => (await getLocalReminderNotifications()).filter(({ readAt }) => !readAt).length;
  await save(in90Minutes);
  await passUntil(nine + 90 * minute + 20_000);
  await check();
  expect(await unread()).toBe(1);
  await snoozeDue();
  expect(await unread()).toBe(0);
  // At 10:50 the snooze has run out. Nothing may be unread before the check, nor once the returned
  // card is closed.
  await passUntil(nine + 110 * minute);
  expect(await unread()).toBe(0);
  await check();
  await closeDue(dueCard.get().due!);
  expect(await unread()).toBe(0);
  // By now the device has forgotten the snooze.
  await passUntil(nine + 240 * minute);
  await check();
  expect(dueCard.get().due).toBeNull();
});

test.each(['notification', 'alarm'] as const)(
  "completing another day's occurrence leaves the %s that was put off",
  async (alertType) => {
    const { _id } = await save({ ...in90Minutes, frequency: 'daily', alertType });
    await passUntil(nine + 100 * minute);
    await check();
    await snoozeDue();
    // The second argument picks the occurrence by its time, here tomorrow's 10:30. The snooze
    // belongs to today's, put off at 10:40 to 10:55, and must survive.
    expect(await completeReminder(_id, nine + 90 * minute + day)).toBe('completed');
    const today = () => rings().filter((time) => time.startsWith('04'));
    expect([today().at(-1), await getReminderSnooze(_id)]).toEqual([
      '04T10:55:00',
      '2026-06-04T10:55:00.000Z',
    ]);
    await passUntil(nine + 115 * minute);
    expect(dueCard.get().due?._id).toBe(_id);
    // Now the occurrence that was put off is completed by its original time, 10:30, not by 10:55.
    // That clears the alert, the stored snooze and the card together.
    expect(await completeReminder(_id, nine + 90 * minute)).toBe('completed');
    expect([today(), await getReminderSnooze(_id), dueCard.get().due]).toEqual([[], null, null]);
  },
);

test('completing a card never reaches into tomorrow', async () => {
  const reminder = await save({ ...in90Minutes, frequency: 'daily' });
  await passUntil(nine + 100 * minute);
  await check();
  const elsewhere = await server.signIn(ada);
  const path = `/api/reminders/${reminder._id}/occurrences`;
  const [today] = (await elsewhere.get(path)).body.items;
  // Today's occurrence is completed elsewhere while the card still shows it here. Completing the
  // card then has to report success without moving on to the next open occurrence, which is
  // tomorrow's.
  await elsewhere.post(`${path}/${today._id}/complete`, { revision: 0 });
  expect(await completeDue()).toBe('completed');
  expect(await states(reminder)).toEqual(['completed', 'pending']);
});

test('an alarm that rings while the app is open stays one when it is put off', async () => {
  await save({ ...in90Minutes, alertType: 'alarm' });
  const [alarm] = testAlarms.scheduled;
  await passUntil(nine + 90 * minute);
  // Plays the phone handing over the alarm while the app is open, so the card comes from the alert
  // and not from a check. The snooze at 10:30 must set an alarm for 10:45, not a plain
  // notification.
  await showDelivered({ ...alarm!, data: alarm!.data });
  await snoozeDue();
  expect(testAlarms.scheduled.at(-1)).toMatchObject({ at: nine + 105 * minute });
  // Signing out cancels the snoozed reminder.
  await endAllReminderAlerts();
  await passUntil(nine + 110 * minute);
  expect([dueCard.get().due, rings()]).toEqual([null, []]);
});

test.each([
  ['alarm', testAlarms],
  ['notification', testNotifications],
] as const)('an answered %s is gone at once, however long the server takes', async (alertType, phone) => {
  await save({ ...in90Minutes, alertType });
  const [alert] = phone.scheduled;
  await passUntil(nine + 90 * minute);
  phone.shown = [alert!];
  await showDelivered({ ...alert!, data: alert!.data });
  const quick = device.fetch;
  device.fetch = async (...request) => {
    await new Promise((done) => setTimeout(done, 2000));
    return quick(...request);
  };
  // Not awaited yet: the slowed requests wait on the fake clock, which moves only in the lines
  // below. After 100 ms no answer can have come, so an empty `shown` proves that the alert was
  // taken down first.
  const outcome = snoozeDue();
  await vi.advanceTimersByTimeAsync(100);
  expect([phone.shown, dueCard.get().busy]).toEqual([[], 'snoozing']);
  // Ten seconds leave room for several requests of two seconds, one after another.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await outcome).toBe('snoozed');
});

test('an early alert is listed once, though the phone gives it while the reminders are checked', async () => {
  await save({ ...in90Minutes, preAlerts: [30, 0] });
  const early = testNotifications.scheduled.find(({ at }) => at === nine + 60 * minute)!;
  await passUntil(early.at);
  // Both paths find the same early alert of 10:00 at the same time, and they must agree on one
  // entry.
  await Promise.all([showDelivered(early), check()]);
  await vi.advanceTimersByTimeAsync(0);
  expect(await getLocalReminderNotifications()).toHaveLength(1);
});

test('the device lists only what the server tells nobody of', async () => {
  // Counts the entries kept on the device first, then those of the server. An occurrence that
  // stood in both lists would be shown to the user twice.
  const listed = async () => [
    (await getLocalReminderNotifications()).length,
    (await api.getNotifications(10)).items.length,
  ];
  const ring = async (at: number) => {
    await passUntil(at);
    const alarm = testAlarms.scheduled.find((each) => each.at === at)!;
    await showDelivered(alarm);
    await check();
    await vi.advanceTimersByTimeAsync(0);
    return listed();
  };
  const { _id } = await save({ ...in90Minutes, frequency: 'daily', alertType: 'alarm' });
  await check();
  const first = nine + 90 * minute;
  // The first alarm and its snooze at 10:45 are listed by the device. The next day's alarm is
  // listed by the server, so the first number stays at 2.
  expect(await ring(first)).toEqual([1, 0]);
  await snoozeDue();
  expect(await ring(first + 15 * minute)).toEqual([2, 0]);
  await closeDue(dueCard.get().due!);
  expect(await ring(first + day)).toEqual([2, 1]);
  await completeReminder(_id, first + day);

  const team = { workspaceId: server.ids.workspaces.Acme, audience: { type: 'all' }, source: undefined };
  const at = new Date(Date.now() + 90 * minute);
  await (await server.signIn('bo@example.com')).post('/api/reminders', { ...payload({ at }), ...team });
  await passUntil(first + day + 91 * minute);
  await check();
  expect(dueCard.get().due).toMatchObject({ _dueTrigger: at.getTime() });
  // The team reminder was set 90 minutes ahead, and the server lists it. The one set for the
  // current minute is listed by the device instead.
  expect(await listed()).toEqual([2, 2]);

  // Set for the current minute: due at once.
  await (await server.signIn('bo@example.com')).post('/api/reminders', {
    ...payload({ at: new Date() }),
    ...team,
  });
  await check();
  expect(await listed()).toEqual([3, 2]);
});

test('no early alert comes due whose time had passed when the reminder was set or moved', async () => {
  // Set at 9:00 for 10:30 today, the early alert of 24 hours would have been due yesterday at
  // 10:30. Moving the reminder to 11:00 puts it at 11:00 yesterday, which has passed as well.
  const early = { ...in90Minutes, preAlerts: [0, 24 * 60] };
  const reminder = await save(early);
  await check();
  expect(dueCard.get().due).toBeNull();
  await passUntil(nine + 60 * minute);
  await save({ ...early, at: new Date(nine + 120 * minute) }, reminder);
  await check();
  expect(dueCard.get().due).toBeNull();
  await passUntil(nine + 121 * minute);
  await check();
  expect(dueCard.get().due?._dueTrigger).toBe(nine + 120 * minute);
});

test('a series that gets a later hour is not due at once, as if it had rung at that hour the day before', async () => {
  const daily = { ...in90Minutes, frequency: 'daily' };
  const reminder = await save(daily);
  await passUntil(nine + 24 * 60 * minute);
  // It is 9:00 on the 5th. Taken at its new hour, the series would have had an occurrence on the
  // 4th at 11:00, but at that time it still stood at 10:30, so nothing may come due.
  await save({ ...daily, at: new Date(nine + 120 * minute) }, reminder);
  await check();
  expect(dueCard.get().due).toBeNull();
});

test('a second due reminder waits for the next look', async () => {
  const first = await save({ ...in90Minutes, title: 'First' });
  const second = await save({ ...in90Minutes, title: 'Second' });
  await passUntil(nine + 100 * minute);
  await check();
  // The second check must neither replace the open card nor drop the waiting one. Either reminder
  // may come first, so the test asks only that the other one follows.
  await check();
  const shown = dueCard.get().due!;
  await closeDue(shown);
  await check();
  expect([first._id, second._id].filter((id) => id !== shown._id)).toEqual([dueCard.get().due?._id]);
});

test('of two that come every day at one time, the second is shown after the first too', async () => {
  const daily = { ...in90Minutes, frequency: 'daily' };
  const [first, second] = [await save(daily), await save(daily)];
  await check();
  await passUntil(nine + 90 * minute + day);
  for (const { _id } of [first, second]) {
    // Both alerts have the same time, so the reminder's id is needed to tell them apart.
    const alert = testNotifications.scheduled.find(
      ({ at, data }) => at === Date.now() && data.reminderId === _id,
    );
    await showDelivered(alert!);
  }
  // The second delivery finds a card already open and must not push it away. It is shown by the
  // check after the first is closed, and once it is put off too, nothing is left.
  expect(dueCard.get().due?._id).toBe(first._id);
  await closeDue(dueCard.get().due!);
  await check();
  expect(dueCard.get().due?._id).toBe(second._id);
  await snoozeDue();
  await check();
  expect(dueCard.get().due).toBeNull();
});

test('a new title, written on a journey, leaves the reminder at its hour back home', async () => {
  device.timeZone = 'Europe/Istanbul';
  const reminder = await save({ ...in90Minutes, frequency: 'daily' });
  device.timeZone = 'America/New_York';
  // An edit that leaves the timing alone keeps the zone in which the reminder was set. Changing
  // how often it repeats is a change of timing and takes the zone where the phone is now.
  expect((await save({ title: 'New name' }, reminder)).timing?.timeZone).toBe('Europe/Istanbul');
  expect((await save({ frequency: 'weekly' }, reminder)).timing?.timeZone).toBe('America/New_York');
});

test('an edit keeps the people of a team reminder, and a retry makes no second one', async () => {
  const team = await api.createReminder({
    ...payload(in90Minutes),
    source: undefined,
    workspaceId: server.ids.workspaces.Acme,
    audience: { type: 'all', membershipPolicy: 'fixed' },
    completionMode: 'shared',
  });
  // The form is given just a new title, so the two recipients and the shared completion have to
  // come from the reminder being edited.
  const renamed = await save({ title: 'New name' }, team);
  expect(renamed).toMatchObject({ title: 'New name', recipientCount: 2, completionMode: 'shared' });

  // The connection drops after the server has taken the request: the reminder exists, but the
  // sender sees a failure. The retry is recognised by its operation id, which `idOf` gives again
  // for the same content.
  await server.control.trouble({ method: 'POST', path: '/api/reminders', drop: 'after', times: 1 });
  const idOf = createOperationIds();
  const send = (title: string) =>
    saveReminder(payload({ ...in90Minutes, title }), idOf(payload({ ...in90Minutes, title })));
  await expect(send('Once')).rejects.toThrow();
  await send('Once');
  // The app has ended, and the form has come back.
  const once = payload({ ...in90Minutes, title: 'Once' });
  // The copy through JSON is what a stored attempt looks like after a restart: another object,
  // without fields that were `undefined`. It must still match the form's payload to get the old id
  // back.
  const attempt = { id: idOf(once), payload: JSON.parse(JSON.stringify(once)) };
  await saveReminder(once, createOperationIds(attempt)(once));
  await send('Twice');
  const { items } = await api.getReminders();
  expect(items.map(({ title }) => title).sort()).toEqual(['New name', 'Once', 'Twice']);
});
