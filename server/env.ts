import type { Data } from './store/data.ts';
import type { Mail } from './store/types.ts';

/** What the calls need from outside. Tests bring their own clock and random ids. */
export interface Env {
  data: Data;
  isTest: boolean;
  /** The server's own address, for the links that it gives out. */
  publicUrl: string;
  /** The server's port, if it speaks HTTPS there too. */
  httpsPort?: number;
  /** Milliseconds since 1970. */
  now(): number;
  /** A time that no other change has, later than `after`. */
  stamp(after?: string): string;
  /** 24 hex digits. Newer records get greater ids: the app sorts by id where there is no other order. */
  id(): string;
  /** 24 hex digits that can't be guessed. */
  randomHex(): string;
  hashPassword(password: string): string;
  checkPassword(password: string, hash: string): boolean;
  sleep(milliseconds: number): Promise<void>;
  /** Only tests change these three. */
  clockShift: number;
  accessTokenSeconds: number;
  refusesRefresh: boolean;
  deliver(mail: Mail): void;
}

export const secondsIn = { minute: 60, hour: 3600, day: 86_400 };

/** 48 hex digits: for links that work without a sign-in, and for the signing key. */
export const secretFrom = (env: Env) => env.randomHex() + env.randomHex();

export const codeFrom = (env: Env) =>
  String(Number.parseInt(env.randomHex().slice(-10), 16) % 1_000_000).padStart(6, '0');

export function createStamp(now: () => number) {
  let last = 0;
  return (after?: string) => {
    last = Math.max(now(), last + 1, after ? Date.parse(after) + 1 : 0);
    return new Date(last).toISOString();
  };
}

export function createIds(now: () => number, chance: () => string) {
  let last = 0;
  return () => {
    last = Math.max(now(), last + 1);
    return last.toString(16).padStart(12, '0') + chance().slice(12);
  };
}
