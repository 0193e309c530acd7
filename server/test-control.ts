import type { SupportAnswer } from './rules/support.ts';
import type { Seed, SeedIds } from './seed/types.ts';
import type { Mail } from './store/types.ts';

/** What goes wrong with calls of one method and path: with the next `times` ones, or all until `calm`. */
export interface Trouble {
  method?: string;
  /** A part of the path can be "*". */
  path: string;
  times?: number;
  /** Milliseconds before anything else happens. */
  delay?: number;
  /** The server answers with this status, and does nothing else. */
  status?: number;
  code?: string;
  message?: string;
  retryAfter?: number;
  /** The server does nothing. Its answer is a web page or empty, in place of JSON; `status` still applies. */
  page?: 'html' | 'empty';
  /** The connection breaks before the server acts, or after it has acted. */
  drop?: 'before' | 'after';
}

export interface SeenRequest {
  at: string;
  method: string;
  /** With its query. */
  path: string;
  idempotencyKey: string | null;
  authorization: string | null;
  body: string;
  /** Null when no answer was given. */
  status: number | null;
}

type Send = (path: string, init: RequestInit) => Response | Promise<Response>;

/** Steers a server that was started for tests, over HTTP or in the same process. */
export function createTestControl(target: string | { request: Send }) {
  const send: Send =
    typeof target === 'string'
      ? (path, init) => fetch(new URL(path, target), init)
      : (path, init) => target.request(path, init);

  async function ask<T = void>(path: string, body: object = {}): Promise<T> {
    const headers = { 'Content-Type': 'application/json' };
    const response = await send(`/__test/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
    if (!response.ok) throw new Error(`The server refused the control "${path}": ${await response.text()}`);
    return (await response.json()) as T;
  }

  return {
    /** Deletes all data, then stores a seed. `password` is that of the people in "demo" and "large". */
    reset: (seed?: Seed | 'demo' | 'large', password?: string) => ask<SeedIds>('reset', { seed, password }),
    plant: (seed: Seed) => ask<SeedIds>('plant', seed),
    /** All requests after the first `since`. Pass on `mark` next time to get only newer ones. */
    requests: (since = 0) => ask<{ mark: number; requests: SeenRequest[] }>('requests', { since }),
    trouble: (trouble: Trouble) => ask<{ id: string }>('trouble', trouble),
    /** Lifts one trouble, or all. */
    calm: (id?: string) => ask('calm', { id }),
    setReachable: (value: boolean) => ask('reachable', { value }),
    publishLegal: (versions: { privacy?: string; terms?: string }) => ask('legal', versions),
    setSessions: (rules: { accessTokenSeconds?: number; refusesRefresh?: boolean }) => ask('sessions', rules),
    endSignIns: (email: string) => ask('sessions', { end: email }),
    /** Sets how many milliseconds the server's clock is ahead of the real time. */
    shiftClock: (shift: number) => ask('clock', { shift }),
    /** Oldest first. */
    mails: (to: string) => ask<Mail[]>('mails', { to }),
    /** Answers a support request, or changes its status, as the staff would. */
    answerSupport: (answer: SupportAnswer) => ask('support', answer),
    verify: (email: string) => ask('verify', { email }),
  };
}
