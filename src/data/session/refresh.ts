import { isOffline } from '../connection/connectivity';
import { type Answer, exchange, jsonOf } from '../connection/exchange';
import { patience } from '../connection/question';
import { currentSession } from './current';
import { type Credentials, saveTokens, storedRefreshToken } from './secure-values';
import { SessionEnded } from './session';
import type { SignIn } from './sign-in';
import { expiresSoon } from './token-expiry';

/** Requests wait for the refresh, so it must not take long, unless the server takes long for everything. */
const timeLimit = () => Math.max(10_000, patience());

/** A new access token, or null if the server refused the sign-in. Fails without a clear answer. */
export function refreshSession(signIn: SignIn = currentSession().signIn): Promise<string | null> {
  signIn.refreshing ??= refresh(signIn).finally(() => {
    signIn.refreshing = null;
  });
  return signIn.refreshing;
}

function ask({ token, refreshToken }: Credentials): Promise<Answer> {
  const headers: Record<string, string> = { 'Content-Type': 'application/json' };
  if (!refreshToken) headers.Authorization = `Bearer ${token}`;
  const body = JSON.stringify(refreshToken ? { refreshToken } : {});
  return exchange('/api/mobile/refresh', { method: 'POST', headers, body }, timeLimit());
}

/** Each refresh token is good for one refresh. In a browser, another tab may have used it, and stored the next. */
async function askWithNewest(signIn: SignIn, credentials: Credentials): Promise<Answer> {
  const answer = await ask(credentials);
  if (answer.status !== 401) return answer;
  const refreshToken = await storedRefreshToken(credentials.user).catch(() => null);
  if (signIn.isOver || !refreshToken || refreshToken === credentials.refreshToken) return answer;
  credentials.refreshToken = refreshToken;
  return ask(credentials);
}

async function refresh(signIn: SignIn): Promise<string | null> {
  const credentials = await signIn.credentials();
  if (!credentials.token && !credentials.refreshToken) return null;
  const answer = await askWithNewest(signIn, credentials);
  if (signIn.isOver) throw new SessionEnded();
  if (answer.status === 401) return null;
  if (!answer.ok) throw new Error(`Oturum yenilenemedi (HTTP ${answer.status})`);
  const fresh = jsonOf(answer) as { token?: string; refreshToken?: string } | undefined;
  if (!fresh?.token) throw new Error('Oturum yenilenemedi');
  credentials.token = fresh.token;
  signIn.hasWrongClock = expiresSoon(fresh.token);
  if (fresh.refreshToken) credentials.refreshToken = fresh.refreshToken;
  if (signIn.isStored) await saveTokens(credentials.user, fresh.token, fresh.refreshToken);
  return fresh.token;
}

/** The token to send, refreshed first when its end is near. Null when nobody is signed in; never fails. */
export async function ensureFreshToken(signIn: SignIn = currentSession().signIn): Promise<string | null> {
  const { token, refreshToken } = await signIn
    .credentials()
    .catch(() => ({ token: null, refreshToken: null }));
  if (!token || isOffline()) return token;
  const isDue = refreshToken ? expiresSoon(token) && !signIn.hasWrongClock : !signIn.wasRefreshed;
  if (!isDue) return token;
  signIn.wasRefreshed = true;
  const fresh = await refreshSession(signIn).catch(() => null);
  return fresh ?? token;
}
