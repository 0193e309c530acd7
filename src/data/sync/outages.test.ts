import { afterEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { startPhone } from '../testing/phone';

const ADA = 'ada@example.org';
const SECOND = 1000;

afterEach(() => void vi.useRealTimers());

/** Lets time pass. The server in this process answers between two seconds. */
async function pass(seconds: number) {
  for (let second = 0; second < seconds; second += 1) {
    await vi.advanceTimersByTimeAsync(SECOND);
    for (let turn = 0; turn < 5; turn += 1) await new Promise((resolve) => setImmediate(resolve));
  }
}

type Fetch = typeof device.fetch;

/** How each kind of outage answers requests. What is silent answers once the outage is over. */
const KINDS: Record<string, (isOver: Promise<void>, fetch: Fetch) => Fetch> = {
  silent:
    (isOver, fetch) =>
    async (...request) => {
      await isOver;
      return fetch(...request);
    },
  'refusing connections': () => async () => {
    throw new TypeError('Network request failed');
  },
  'behind a gateway that answers 502': () => async () => new Response('<html>', { status: 502 }),
  'answering 503': () => async () => Response.json({ message: 'Busy' }, { status: 503 }),
  'switched off': (_, fetch) => fetch,
};

test.each(
  Object.keys(KINDS).flatMap((kind) => [1, 5, 10].map((minutes): [string, number] => [kind, minutes])),
)('after a server was %s for %i minutes, all that waited is soon sent', async (kind, minutes) => {
  const phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  const { api } = phone.app;
  const [home] = await api.getWorkspaces();
  const ids = [];
  for (const name of ['a', 'b']) ids.push((await api.createProject(name, home!._id))._id);
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  // An open app asks for news once a minute.
  let isOpen = true;
  const poll = async () => {
    await api.getNotificationState().catch(() => {});
    if (isOpen) setTimeout(poll, 60 * SECOND);
  };
  void poll();
  await pass(10);

  const online = device.fetch;
  const end = Promise.withResolvers<void>();
  device.fetch = KINDS[kind]!(end.promise, online);
  if (kind === 'switched off') phone.goOffline();
  const edits = [api.updateProject(ids[0]!, 'early')];
  await pass(minutes * 30);
  edits.push(api.updateProject(ids[1]!, 'late'));
  await pass(minutes * 30);
  device.fetch = online;
  end.resolve();
  if (kind === 'switched off') device.setNetwork({ connected: true, reachable: true });
  const limit = ['silent', 'switched off'].includes(kind) ? 30 : 75;
  let took = 0;
  while (took < 900 && (await phone.queue()).length > 0) {
    await pass(1);
    took += 1;
  }
  await Promise.all(edits);
  isOpen = false;
  expect(took).toBeLessThan(limit);
});
