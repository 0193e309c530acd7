import { type Answer, exchange, noConnection, type Sending } from '../connection/exchange';
import { clearAuth, ensureFreshToken, refreshSession, type Session } from '../session';
import { redirectToLogin } from './login-redirect';
import { trackInFlight } from './turns';

export type AuthorizedAnswer = Answer & { hadToken: boolean };

// Calls that begin or end a sign-in. A 401 from them doesn't mean that the current token is invalid.
export const isSessionPath = (path: string): boolean => path.startsWith('/api/mobile/');

/**
 * Sends with the session's token. If that is refused, refreshes it and repeats the request, once. A request
 * may outlive its session: `holdsBack` has the keys under which `untilIdle` waits for its end.
 */
export async function authorizedExchange(
  session: Session,
  path: string,
  sending: Sending,
  skipAuth = false,
  holdsBack: readonly string[] = [],
): Promise<AuthorizedAnswer> {
  const send = async (token: string | null) => {
    const headers: Record<string, string> = { 'Content-Type': 'application/json' };
    if (token) headers.Authorization = `Bearer ${token}`;
    const answer = await trackInFlight(holdsBack, () =>
      exchange(path, { ...sending, headers: { ...headers, ...sending.headers } }),
    );
    return { ...answer, hadToken: token !== null };
  };
  if (skipAuth) return send(null);
  if (isSessionPath(path)) return send((await session.signIn.credentials()).token);

  const token = await session.untilEnd(ensureFreshToken(session.signIn));
  const answer = await session.untilEnd(send(token));
  if (answer.status !== 401) return answer;
  return session.untilEnd(afterRefusedToken(session, token, answer, send));
}

async function afterRefusedToken(
  { signIn }: Session,
  token: string | null,
  refusal: AuthorizedAnswer,
  send: (token: string) => Promise<AuthorizedAnswer>,
): Promise<AuthorizedAnswer> {
  if (!token) {
    const { user, refreshToken } = await signIn.credentials();
    if (!signIn.isOver && (user || refreshToken)) await clearAuth();
    return refusal;
  }
  // A renewal without an answer says nothing about the sign-in: nobody needs to sign in again for that.
  const fresh = await refreshSession(signIn).catch((error) => {
    throw noConnection(error);
  });
  const answer = fresh ? await send(fresh) : refusal;
  if (answer.status !== 401) return answer;
  const { user } = await signIn.credentials();
  // Of several requests that are refused together, only the first one signs out.
  if (!signIn.isOver) {
    // Not awaited: `clearAuth` itself waits until all changes of this session are answered or queued.
    clearAuth().catch((error) => console.error('Sign-out failed:', error));
    redirectToLogin(user);
  }
  return answer;
}
