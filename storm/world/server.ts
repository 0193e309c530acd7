import { createApp } from '../../server/app.ts';
import { rememberedAnswer } from '../../server/repeats.ts';
import { addMember } from '../../server/rules/people/accounts.ts';
import { plant } from '../../server/seed/plant.ts';
import type { Seed } from '../../server/seed/types.ts';
import { endSignIns } from '../../server/tokens.ts';
import type { AppData } from '../../src/data/app-data/index.ts';
import { COMPANY, PASSWORD } from '../history/start.ts';
import { writerOf } from './tags.ts';
import type { Time } from './time.ts';

/** One request that the server has seen, with what it did about it. */
export type Exchange = {
  at: number;
  /** The window that it comes from, or whose change it brings. */
  phone: number;
  /** Whose token it carried. */
  userId: string;
  method: string;
  path: string;
  key: string;
  body: Record<string, unknown>;
  status: number;
  /** The server only repeated an earlier answer, and changed nothing. */
  isRepeat: boolean;
  text: string;
  /** The answer's ETag. */
  name: string | null;
};

type Row = { id: string; title?: string; fileName?: string };

export type Server = ReturnType<typeof startServer>;

/** The real server, in simulated time. */
export function startServer(time: Time, seed: Seed) {
  let count = 0;
  const app = createApp({
    clock: () => time.now,
    randomId: () => {
      count += 1;
      return `e${count.toString(16).padStart(23, '0')}`;
    },
    hashPassword: (password) => password,
    checkPassword: (password, hash) => password === hash,
    sleep: time.wait,
  });
  const ids = plant(app.env, seed);
  const log: Exchange[] = [];

  /** Requests with the same key wait for each other: only then is it known which of them is the repetition. */
  const underWay = new Map<string, Promise<unknown>>();

  function take(phone: number, path: string, init: RequestInit): Promise<Exchange> {
    const key = new Headers(init.headers).get('Idempotency-Key');
    if (!key) return answer(phone, path, init);
    const answered = Promise.resolve(underWay.get(key)).then(() => answer(phone, path, init));
    underWay.set(key, answered);
    return answered;
  }

  async function answer(phone: number, path: string, init: RequestInit): Promise<Exchange> {
    const headers = new Headers(init.headers);
    const userId = userOf(headers.get('Authorization'));
    const key = headers.get('Idempotency-Key') ?? '';
    const isRepeat = key !== '' && rememberedAnswer(app.env, userId, key) !== null;
    const response = await app.request(path, { method: init.method, headers, body: init.body });
    const exchange: Exchange = {
      at: time.now,
      phone: writerOf(key, phone),
      userId,
      method: init.method ?? 'GET',
      path,
      key,
      body: init.body ? JSON.parse(String(init.body)) : {},
      status: response.status,
      isRepeat,
      text: await response.text(),
      name: response.headers.get('ETag'),
    };
    log.push(exchange);
    return exchange;
  }

  async function dataOf(email: string): Promise<AppData> {
    const body = JSON.stringify({ email, password: PASSWORD });
    const signIn = await app.request('/api/mobile/login', { method: 'POST', body });
    const headers = { Authorization: `Bearer ${((await signIn.json()) as { token: string }).token}` };
    const answer = await app.request('/api/me/app-data', { headers });
    return (await answer.json()) as AppData;
  }

  return {
    ids,
    /** What the server would show to a person now. */
    dataOf,
    log,
    take,
    /** All notes and checklists that exist, those in the trash too. */
    writings: () => [...app.env.data.notes.all(), ...app.env.data.checklists.all()] as Row[],
    /** A person's personal workspace. */
    workspaceOf: (userId: string): string =>
      app.env.data.workspaces.by('owner', userId).find(({ type }) => type === 'personal')!.id,
    /** Adds somebody to the company, or removes them. */
    setMember(userId: string, isMember: boolean) {
      const { data } = app.env;
      const workspaceId = ids.workspaces[COMPANY]!;
      const membership = data.members.by('user', userId).find((row) => row.workspaceId === workspaceId);
      data.store.change(() => {
        if (membership && !isMember) data.members.delete(membership.id);
        if (!membership && isMember) addMember(app.env, workspaceId, userId, 'admin');
      });
    },
    endSignIns: (userId: string) => app.env.data.store.change(() => endSignIns(app.env, userId)),
    stop: () => app.close(),
  };
}

function userOf(authorization: string | null): string {
  const claims = authorization?.split('.')[1];
  return claims ? JSON.parse(Buffer.from(claims, 'base64url').toString()).sub : '';
}
