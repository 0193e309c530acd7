import { secureStore } from '@/platform/storage/secure-store';
import { userIdOf } from '../identity';
import type { AuthUser } from '../records';

/** What the device keeps of a sign-in. A registration gives no refresh token. */
export type Credentials = { token: string | null; refreshToken: string | null; user: AuthUser | null };

export const NOBODY: Readonly<Credentials> = Object.freeze({ token: null, refreshToken: null, user: null });

const TOKEN = 'auth_token';
const REFRESH_TOKEN = 'auth_refresh_token';
const USER = 'auth_user';
/** The user who has signed out, until the rest of their data is deleted from the device too. */
const FORMER_USER = 'auth_former_user';

let last: Promise<unknown> = Promise.resolve();

/** One write at a time: signing out must not delete what the next sign-in has written. */
function inTurn(work: () => Promise<void>): Promise<void> {
  const turn = last.then(work, work);
  last = turn.catch(() => {});
  return turn;
}

export function parseRecord<T>(text: string | null): T | null {
  try {
    return text ? (JSON.parse(text) as T) : null;
  } catch {
    return null;
  }
}

export async function readCredentials(): Promise<Credentials> {
  const token = await secureStore.get(TOKEN);
  const refreshToken = await secureStore.get(REFRESH_TOKEN);
  return { token, refreshToken, user: parseRecord<AuthUser>(await secureStore.get(USER)) };
}

/** The stored user. Null if unreadable, so that the functions below may replace or delete what is stored. */
const storedUser = async () => parseRecord<AuthUser>(await secureStore.get(USER).catch(() => null));

/** In a browser, another tab may have signed somebody else in since. */
const isSomebodyElse = (stored: AuthUser | null, user: AuthUser | null): boolean =>
  stored !== null && user !== null && userIdOf(stored) !== userIdOf(user);

/** False if another tab of the browser has ended this sign-in. Unreadable values may be replaced. */
const mayReplace = async (user: AuthUser | null): Promise<boolean> =>
  (await secureStore.get(TOKEN).catch(() => '')) !== null && !isSomebodyElse(await storedUser(), user);

/** Written in an order that never mixes the values of two users, even if the app is killed in between. */
export const replaceCredentials = ({ token, refreshToken, user }: Credentials): Promise<void> =>
  inTurn(async () => {
    await secureStore.delete(USER);
    await secureStore.delete(REFRESH_TOKEN);
    await secureStore.set(TOKEN, token ?? '');
    await secureStore.set(USER, JSON.stringify(user));
    if (refreshToken) await secureStore.set(REFRESH_TOKEN, refreshToken);
  });

export const saveTokens = (
  user: AuthUser | null,
  token: string,
  refreshToken: string | null | undefined,
): Promise<void> =>
  inTurn(async () => {
    if (!(await mayReplace(user))) return;
    await secureStore.set(TOKEN, token);
    if (refreshToken) await secureStore.set(REFRESH_TOKEN, refreshToken);
  });

export const storedRefreshToken = async (user: AuthUser | null): Promise<string | null> =>
  isSomebodyElse(await storedUser(), user) ? null : secureStore.get(REFRESH_TOKEN);

export const writeUser = (user: AuthUser): Promise<void> =>
  inTurn(async () => {
    if (await mayReplace(user)) await secureStore.set(USER, JSON.stringify(user));
  });

export const deleteCredentials = (user: Promise<AuthUser | null>, before?: Promise<unknown>): Promise<void> =>
  inTurn(async () => {
    await before;
    const stored = await storedUser();
    if (isSomebodyElse(stored, await user)) return;
    if (stored) await secureStore.set(FORMER_USER, JSON.stringify(stored)).catch(() => undefined);
    await secureStore.delete(TOKEN);
    await secureStore.delete(REFRESH_TOKEN);
    await secureStore.delete(USER);
  });

export const readFormerUser = async (): Promise<AuthUser | null> =>
  parseRecord<AuthUser>(await secureStore.get(FORMER_USER));

export const deleteFormerUser = (): Promise<void> => inTurn(() => secureStore.delete(FORMER_USER));
