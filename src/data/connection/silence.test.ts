import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';

type Init = RequestInit & { signal: AbortSignal };
const SECOND = 1000;
const CONTENT = '/api/workspaces';
const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * SECOND));
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * SECOND);

/** Answers the app's requests. What the app no longer waits for keeps the server busy all the same. */
let serve: (path: string, init: Init) => Promise<Response>;
let sent: string[];
let app: Awaited<ReturnType<typeof start>>;

async function start() {
  vi.resetModules();
  device.restart();
  device.erase();
  const { request } = await import('../http');
  const { isOffline, subscribeConnectivity } = await import('./connectivity');
  const { watchComingBack } = await import('./coming-back');
  const { patiently } = await import('./patiently');
  const { refreshSession, saveAuth } = await import('../session');
  await saveAuth('token', { _id: 'ada' }, 'refresh');
  return { request, isOffline, subscribeConnectivity, watchComingBack, patiently, refreshSession, saveAuth };
}

beforeEach(async () => {
  vi.useFakeTimers();
  sent = [];
  device.fetch = (url, init) => {
    const path = new URL(url).pathname;
    sent.push(`${init.method ?? 'GET'} ${path}`);
    return new Promise((resolve, reject) => {
      serve(path, init as Init).then(resolve, reject);
      init.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
  };
  app = await start();
  await pass(0);
});

afterEach(() => void vi.useRealTimers());

const silence = () => new Promise<never>(() => {});
const outcomeOf = (work: Promise<unknown>) => {
  const outcome = { is: 'open' };
  work.then(
    () => Object.assign(outcome, { is: 'done' }),
    (error) => Object.assign(outcome, { is: error.name }),
  );
  return outcome;
};
const change = (path: string, options = {}) =>
  outcomeOf(
    app.request(path, { method: 'PUT', body: '{"id":"aaaaaaaaaaaaaaaaaaaaaaaa","title":"a"}', ...options }),
  );

test('a server that falls silent counts as no connection until anything comes from it', async () => {
  serve = silence;
  const came = vi.fn();
  app.watchComingBack(came);
  const read = outcomeOf(app.request(CONTENT));
  const edit = change('/api/notes');
  const upload = change('/api/upload', { queueWhenOffline: false });
  await pass(4.9);
  expect([read.is, edit.is, app.isOffline()]).toEqual(['open', 'open', false]);
  await pass(0.2);
  expect([read.is, edit.is, upload.is, app.isOffline()]).toEqual(['NoAnswer', 'done', 'open', true]);
  sent = [];
  const later = [outcomeOf(app.request(CONTENT)), change('/api/notes')];
  const online = () => change('/api/upload', { queueWhenOffline: false });
  later.push(online());
  await pass(9);
  expect(later.map(({ is }) => is)).toEqual(['NoAnswer', 'done', 'open']);
  later.push(online());
  await pass(3);
  expect(later.slice(2).map(({ is }) => is)).toEqual(['NoAnswer', 'NoAnswer']);
  expect(new Set(sent)).toEqual(new Set(['HEAD /api/legal/documents']));
  serve = async () => new Response('<html>', { status: 404 });
  await pass(10);
  expect([app.isOffline(), came.mock.calls.length]).toEqual([false, 1]);
});

test.each([
  [
    'the app comes back',
    () => {
      device.setAppState('background');
      device.setAppState('active');
    },
  ],
  ['the network changes', () => device.setNetwork({ ...device.network, type: 'cellular' })],
])('a silent server gets another chance when %s', async (_, happens) => {
  serve = silence;
  const read = () => outcomeOf(app.request(CONTENT));
  read();
  await pass(6);
  expect(app.isOffline()).toBe(true);
  happens();
  expect(app.isOffline()).toBe(false);
  const again = read();
  await pass(6);
  expect([again.is, app.isOffline()]).toEqual(['NoAnswer', true]);
});

const untilCutOff = async () => {
  serve = silence;
  outcomeOf(app.request(CONTENT));
  await pass(6);
  expect(app.isOffline()).toBe(true);
};

test('whoever comes back to the app gets no answer from before', async () => {
  serve = silence;
  outcomeOf(app.request(CONTENT));
  await pass(1);
  device.setAppState('background');
  device.setAppState('active');
  outcomeOf(app.request(CONTENT));
  await pass(0);
  expect(sent).toEqual([`GET ${CONTENT}`, `GET ${CONTENT}`]);
});

test('a hidden window notices too that the server is back', async () => {
  await untilCutOff();
  device.setAppState('background');
  serve = async () => Response.json([]);
  await pass(20);
  expect(app.isOffline()).toBe(false);
});

test('what fails after the start, or again once the server is back, is tried again soon, but not for ever', async () => {
  const reads = [2, Infinity].map((needed) => {
    const read = vi.fn();
    app.watchComingBack(read, () => read.mock.calls.length < needed);
    return read;
  });
  const counts = () => reads.map(({ mock }) => mock.calls.length);
  await pass(600);
  expect(counts()).toEqual([2, 3]);
  await untilCutOff();
  serve = async () => Response.json([]);
  await pass(600);
  expect(counts()).toEqual([3, 7]);
});

test('a read that waits for a silent server is not repeated in the name of the next user', async () => {
  await untilCutOff();
  const read = vi.fn(() => app.request(CONTENT));
  const outcome = outcomeOf(app.patiently(read));
  await pass(1);
  await app.saveAuth('other token', { _id: 'bo' });
  serve = async () => Response.json([]);
  await pass(20);
  expect([outcome.is, read.mock.calls.length]).toEqual(['SessionEnded', 1]);
});

test('a change that cannot be queued is sent once a silent server answers, but holds up no other if the app is left', async () => {
  await untilCutOff();
  serve = () => after(6)();
  const message = change('/api/comments', { method: 'POST' });
  const assignment = change('/api/tasks', { body: '{"id":"bbbbbbbbbbbbbbbbbbbbbbbb","assignees":["bo"]}' });
  await pass(12.1);
  expect([message.is, assignment.is]).toEqual(['done', 'done']);

  await pass(600);
  await untilCutOff();
  const online = change('/api/notes', { queueWhenOffline: false });
  const edit = change('/api/notes');
  await pass(1);
  expect(edit.is).toBe('open');
  device.setAppState('background');
  await pass(0);
  expect([online.is, edit.is]).toEqual(['NoAnswer', 'done']);
});

test('a server that needs more than ten seconds for everything can renew a sign-in all the same', async () => {
  serve = async () => {
    await pause(12);
    return Response.json({ token: 'new' });
  };
  const renew = async () => {
    const renewal = outcomeOf(app.refreshSession());
    await pass(15);
    return renewal.is;
  };
  expect([await renew(), await renew()]).toEqual(['NoAnswer', 'done']);
});

test('a second silence is noticed as soon as the first, though all that waited is answered late', async () => {
  const isNoticed = async () => {
    const over = pause(25);
    serve = async () => {
      await over;
      return Response.json([]);
    };
    outcomeOf(app.request(CONTENT));
    await pass(5.1);
    const isOffline = app.isOffline();
    await pass(25);
    expect(app.isOffline()).toBe(false);
    return isOffline;
  };
  expect(await isNoticed()).toBe(true);
  await pass(120);
  expect(await isNoticed()).toBe(true);
  // So soon afterwards, it looks like a slow server. That must not last.
  expect(await isNoticed()).toBe(false);
  await pass(600);
  expect(await isNoticed()).toBe(true);
});

/** Does one thing after another. */
function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(work: () => Promise<T>): Promise<T> => {
    const done = last.then(work);
    last = done;
    return done;
  };
}

const after = (seconds: number) => async () => {
  await pause(seconds);
  return Response.json([]);
};

/** Its content comes in pieces, one each second. */
const inPieces = (seconds: number) => async () => {
  let left = seconds;
  const isRead = Promise.withResolvers<void>();
  const pull = async (body: ReadableStreamDefaultController) => {
    await pause(1);
    left -= 1;
    body.enqueue(new TextEncoder().encode(left > 0 ? ' ' : '[]'));
    if (left > 0) return;
    body.close();
    isRead.resolve();
  };
  return Object.assign(new Response(new ReadableStream({ pull })), { isRead: isRead.promise });
};

test.each<[string, () => typeof serve]>([
  ...[3, 6, 15].map((seconds): [string, () => typeof serve] => [
    `needs ${seconds} s for the smallest answer`,
    () => after(seconds),
  ]),
  [
    'does one thing at a time, and needs 10 s for the content',
    () => {
      const inTurn = createQueue();
      return (path) => inTurn(after(path === CONTENT ? 10 : 0.1));
    },
  ],
  ['needs 20 s for the content', () => (path) => after(path === CONTENT ? 20 : 0.1)()],
  [
    'sends the content for a minute, and nothing else meanwhile',
    () => {
      const inTurn = createQueue();
      return async (path) => {
        if (path !== CONTENT) return inTurn(after(0.1));
        const answer = Promise.withResolvers<Response>();
        inTurn(async () => {
          const response = await inPieces(60)();
          answer.resolve(response);
          await response.isRead;
        });
        return answer.promise;
      };
    },
  ],
])('a server that %s is soon given the time it needs', async (_, make) => {
  serve = make();
  let cuts = 0;
  app.subscribeConnectivity(({ status }) => void (status === 'offline' && cuts++));
  const outcomes: { is: string }[] = [];
  const read = () => void outcomes.push(outcomeOf(app.request(CONTENT)));
  app.watchComingBack(read);
  read();
  await pass(300);
  expect(outcomes.at(-1)?.is).toBe('done');
  const cutsAtFirst = cuts;
  for (let i = 0; i < 10; i += 1) {
    read();
    await pass(100);
  }
  expect(cutsAtFirst).toBeLessThan(4);
  expect([cuts, outcomes.slice(-10).every(({ is }) => is === 'done')]).toEqual([cutsAtFirst, true]);
});

test('while a large upload takes up the line, nothing counts as silence, however slow it is', async () => {
  const inTurn = createQueue();
  serve = (_, { body }) => inTurn(after(body ? 80 : 0.1));
  const body = JSON.stringify({ data: 'x'.repeat(1_500_000) });
  const upload = change('/api/upload', { queueWhenOffline: false, body });
  await pass(55);
  const read = outcomeOf(app.request(CONTENT));
  await pass(24);
  expect([read.is, app.isOffline()]).toEqual(['open', false]);
  await pass(2);
  expect([upload.is, read.is]).toEqual(['done', 'done']);
});
