import type { Context, Hono, Next } from 'hono';
import { legalVersions } from './calls/legal.ts';
import { createStamp, type Env, secondsIn } from './env.ts';
import { largeSeed } from './large.ts';
import { cleanEmail, userByEmail } from './rules/people/accounts.ts';
import { confirmAddress } from './rules/people/invitations.ts';
import { answerRequest, type SupportAnswer } from './rules/support.ts';
import { demoSeed } from './seed/demo.ts';
import { plant } from './seed/plant.ts';
import type { Seed } from './seed/types.ts';
import type { SeenRequest, Trouble } from './test-control.ts';
import { endSignIns, firstSettings } from './tokens.ts';

/** Thrown to break the connection in place of an answer. A `TypeError`, as `fetch` throws it. */
export class Dropped extends TypeError {}

/** What a test can do to the server from outside. Only there when the server was started for tests. */
export function addControls(app: Hono, env: Env) {
  const requests: SeenRequest[] = [];
  let troubles: (Trouble & { id: string })[] = [];
  let isUnreachable = false;

  app.use('*', async (c, next) => {
    if (c.req.path.startsWith('/__test/')) return next();
    if (isUnreachable) return drop(c);
    const trouble = troubles.find((row) => matches(row, c.req.method, c.req.path));
    if (trouble?.times !== undefined) {
      trouble.times -= 1;
      if (trouble.times <= 0) troubles = troubles.filter((row) => row !== trouble);
    }
    const seen = await note(c);
    requests.push(seen);
    const answer = await underTrouble(c, next, env, trouble);
    seen.status = c.res.status;
    return answer;
  });

  const control = (path: string, work: (body: never) => unknown) =>
    app.post(`/__test/${path}`, async (c) =>
      c.json((await work((await c.req.json()) as never)) ?? { ok: true }),
    );
  const change = (work: () => void) => env.data.store.change(work);
  const person = (email: string) => {
    const user = userByEmail(env, email);
    if (!user) throw new Error(`Nobody has the address ${email}`);
    return user;
  };

  control(
    'reset',
    ({ seed, password = 'password' }: { seed?: Seed | 'demo' | 'large'; password?: string }) => {
      env.data.store.clear();
      change(() => env.data.settings.put(firstSettings(env)));
      requests.length = 0;
      troubles = [];
      isUnreachable = false;
      Object.assign(env, { clockShift: 0, refusesRefresh: false, accessTokenSeconds: secondsIn.hour });
      env.stamp = createStamp(env.now);
      if (seed === 'demo') return plant(env, demoSeed(env.now(), password));
      if (seed === 'large') return plant(env, largeSeed(env.now(), password));
      return plant(env, seed ?? {});
    },
  );
  control('plant', (seed: Seed) => plant(env, seed));
  control('requests', ({ since }: { since: number }) => ({
    mark: requests.length,
    requests: requests.slice(since),
  }));
  control('trouble', (trouble: Trouble) => {
    const id = env.id();
    troubles.push({ ...trouble, id });
    return { id };
  });
  control('calm', ({ id }: { id?: string }) => {
    troubles = id ? troubles.filter((row) => row.id !== id) : [];
  });
  control('reachable', ({ value }: { value: boolean }) => {
    isUnreachable = !value;
  });
  control('legal', (versions: { privacy?: string; terms?: string }) => {
    const settings = env.data.settings.get('settings') ?? firstSettings(env);
    change(() => env.data.settings.put({ ...settings, legal: { ...legalVersions(env), ...versions } }));
  });
  control('sessions', (wish: { accessTokenSeconds?: number; refusesRefresh?: boolean; end?: string }) => {
    const { end, ...rules } = wish;
    Object.assign(env, rules);
    if (end) change(() => endSignIns(env, person(end).id));
  });
  control('clock', ({ shift }: { shift: number }) => {
    env.clockShift = shift;
  });
  control('mails', ({ to }: { to: string }) => env.data.mails.by('to', cleanEmail(to)));
  control('support', (answer: SupportAnswer) => change(() => answerRequest(env, answer)));
  control('verify', ({ email }: { email: string }) => {
    change(() => confirmAddress(env, person(email)));
  });
}

async function note(c: Context): Promise<SeenRequest> {
  const url = new URL(c.req.url);
  return {
    at: new Date().toISOString(),
    method: c.req.method,
    path: url.pathname + url.search,
    idempotencyKey: c.req.header('Idempotency-Key') ?? null,
    authorization: c.req.header('Authorization') ?? null,
    body: c.req.method === 'GET' ? '' : await c.req.text(),
    status: null,
  };
}

async function underTrouble(c: Context, next: Next, env: Env, trouble?: Trouble) {
  if (!trouble) return next();
  if (trouble.delay) await env.sleep(trouble.delay);
  // During the delay, the test may have ended and closed the database.
  if (trouble.drop === 'before' || !env.data.store.isOpen) return drop(c);
  const { status, code = 'TEST_TROUBLE', message = 'The test asked for this refusal.', retryAfter } = trouble;
  if (trouble.page === 'html')
    c.res = c.html('<html><body><h1>Bad gateway</h1></body></html>', status as 502);
  else if (trouble.page === 'empty') c.res = c.body('', status as 502);
  else if (status) {
    const wait = retryAfter === undefined ? {} : { retryAfterSeconds: retryAfter };
    if (retryAfter !== undefined) c.header('Retry-After', String(retryAfter));
    c.res = c.json({ message, code, ...wait }, status as 400);
    return;
  } else await next();
  if (trouble.drop === 'after') return drop(c);
}

function drop(c: Context): never {
  const socket = (c.env as { outgoing?: { destroy(): void } } | undefined)?.outgoing;
  socket?.destroy();
  throw new Dropped('The connection was dropped');
}

function matches({ method, path }: Trouble, calledMethod: string, calledPath: string): boolean {
  if (method && method !== calledMethod) return false;
  const wanted = path.split('/');
  const called = calledPath.split('/');
  return (
    wanted.length === called.length && wanted.every((part, index) => part === '*' || part === called[index])
  );
}
