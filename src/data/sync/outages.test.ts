/*
 * Measures how long changes wait after an outage. The tests replace `device.fetch` or cut the
 * network, and move a fake clock with `pass`, second by second. The first runs five kinds of
 * outage for 1, 5 and 10 minutes each; the others cover what sends a waiting change at once, and
 * an address that keeps failing while the rest works.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';

const ADA = 'ada@example.org';
const SECOND = 1000;
type Fetch = typeof device.fetch;

let phone: Phone;
let projects: string[];
let online: Fetch;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const { api } = phone.app;
  const [home] = await api.getWorkspaces();
  projects = [];
  for (const name of ['a', 'b']) projects.push((await api.createProject(name, home!._id))._id);
  online = device.fetch;
  // `setImmediate` stays real, because `pass` needs it to let the server's answers come in. The
  // setup above still runs in real time.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
});

afterEach(() => void vi.useRealTimers());

/** Lets time pass. The server in this process answers between two seconds. */
async function pass(seconds: number) {
  for (let second = 0; second < seconds; second += 1) {
    await vi.advanceTimersByTimeAsync(SECOND);
    for (let turn = 0; turn < 5; turn += 1) await new Promise((resolve) => setImmediate(resolve));
  }
}

const busy = async () => Response.json({ message: 'Busy' }, { status: 503 });

/** How long the changes may wait after each kind of outage, and how requests fare during it. */
const KINDS: [string, number, (isOver: Promise<void>) => Fetch][] = [
  ['silent', 30, (isOver) => (url, init) => isOver.then(() => online(url, init))],
  ['switched off', 30, () => online],
  ['refusing connections', 75, () => () => Promise.reject(new TypeError('Network request failed'))],
  ['behind a gateway that answers 502', 75, () => async () => new Response('<html>', { status: 502 })],
  ['answering 503', 75, () => busy],
];

test.each(KINDS.flatMap(([kind, ...rest]) => [1, 5, 10].map((minutes) => [kind, minutes, ...rest] as const)))(
  'after a server was %s for %i minutes, all that waited is sent within %i s',
  async (kind, minutes, limit, during) => {
    const { api } = phone.app;
    // An open app asks for news once a minute.
    const poll = () => {
      // At one request in 60 s, a limit of 75 s leaves room for at least one that can find the
      // server back.
      void api.getNotificationState().catch(() => {});
      setTimeout(poll, 60 * SECOND);
    };
    poll();
    await pass(10);

    const end = Promise.withResolvers<void>();
    device.fetch = during(end.promise);
    if (kind === 'switched off') phone.goOffline();
    // Not awaited: a silent server answers only after `end`, and the clock moves only in `pass`.
    const edits = [api.updateProject(projects[0]!, 'early')];
    await pass(minutes * 30);
    edits.push(api.updateProject(projects[1]!, 'late'));
    await pass(minutes * 30);
    // Once it is back, a server may fail now and then.
    let failures = 2;
    // The first two PUTs get a 503, while `failures` is 2 and then 1; other requests don't count.
    // Those that a silent server has held skip this, since they go to `online` directly.
    device.fetch = (url, init) => (init.method === 'PUT' && failures-- > 0 ? busy() : online(url, init));
    end.resolve();
    if (kind === 'switched off') device.setNetwork({ connected: true, reachable: true });
    await pass(limit);
    await Promise.all(edits);
    expect(await phone.queue()).toEqual([]);
  },
);

test.each([
  [
    'the user comes back',
    () => ['background', 'active'].map((state) => device.setAppState(state as 'active')),
  ],
  [
    'a change has to wait for it',
    () => phone.app.api.removeResourceShare('project', projects[0]!, 'b'.repeat(24)),
  ],
])('what a server refused for minutes is sent at once when %s', async (_, happens) => {
  device.fetch = busy;
  void phone.app.api.updateProject(projects[0]!, 'Home');
  await pass(300);
  device.fetch = online;
  await pass(1);
  // The server has been back for a second and the change still waits, so its next try isn't due
  // yet. What sends it below is the event.
  expect(await phone.queue()).toHaveLength(1);
  Promise.resolve(happens()).catch(() => {});
  await pass(1);
  expect(await phone.queue()).toEqual([]);
});

test('an address that always fails does not look like an outage again and again', async () => {
  const { watchComingBack } = await import('../connection/coming-back');
  const came = vi.fn();
  watchComingBack(came);
  const { api } = phone.app;
  device.fetch = (url, init) => (url.includes('/api/reminders') ? busy() : online(url, init));
  for (let minute = 0; minute < 10; minute += 1) {
    void api.getReminders().catch(() => {});
    await pass(30);
    void api.getNotificationState();
    await pass(30);
  }
  // Each of the ten rounds has a failure and then a success elsewhere. One call is allowed, but
  // not one per round.
  expect(came.mock.calls.length).toBeLessThan(2);
});
