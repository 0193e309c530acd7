import { userIdOf } from '../identity';
import { createListeners } from '../listeners';
import type { AuthUser } from '../records';
import { type Credentials, deleteCredentials, NOBODY, replaceCredentials, writeUser } from './secure-values';
import { Session } from './session';
import { SignIn } from './sign-in';

let current = new Session(new SignIn());
const signInListeners = createListeners();

export const currentSession = (): Session => current;

function replaceSession(signIn: SignIn): Promise<void> {
  const old = current;
  current = new Session(signIn);
  if (old.signIn !== signIn) old.signIn.isOver = true;
  return old.end();
}

/** Ends the session, but not the sign-in. Changes without an answer join the user's queue. */
export const endSession = (): Promise<void> => replaceSession(current.signIn);

/**
 * Deletes the stored credentials, so that the next start of the app finds nobody signed in. This run keeps
 * them in memory until `clearAuth`, to sign out on the server as well.
 */
export async function forgetStoredSignIn(): Promise<void> {
  const { signIn } = current;
  const user = await getUser().catch(() => null);
  signIn.isStored = false;
  try {
    await deleteCredentials(Promise.resolve(user));
  } catch (error) {
    signIn.isStored = true;
    throw error;
  }
}

export async function saveAuth(
  token: string,
  user: AuthUser,
  refreshToken: string | null = null,
): Promise<void> {
  const credentials: Credentials = { token, user, refreshToken };
  const signIn = new SignIn(credentials);
  const ended = replaceSession(signIn);
  try {
    await replaceCredentials(credentials);
  } catch (error) {
    if (current.signIn === signIn) await clearAuth().catch(() => {});
    throw error;
  }
  await ended;
  signInListeners.emit();
}

/**
 * Ends the sign-in and deletes its credentials from the device. `user` tells whose these are, if this run has
 * already dropped them from memory.
 */
export function clearAuth(user: AuthUser | null = null): Promise<void> {
  const whose = user ? Promise.resolve(user) : getUser().catch(() => null);
  return deleteCredentials(whose, replaceSession(new SignIn(NOBODY)));
}

/** Stores the user as the server sent it, unless somebody else has signed in meanwhile. */
export async function saveAuthUser(user: AuthUser): Promise<void> {
  const { signIn } = current;
  const credentials = await signIn.credentials();
  const isSomebodyElse = credentials.user !== null && userIdOf(credentials.user) !== userIdOf(user);
  if (signIn.isOver || !signIn.isStored || !credentials.token || isSomebodyElse) return;
  // If the app was killed while it stored a sign-in, the user is known only now.
  const wasUnknown = credentials.user === null;
  credentials.user = user;
  if (wasUnknown) signInListeners.emit();
  await writeUser(user);
}

export const getToken = async (): Promise<string | null> => (await current.signIn.credentials()).token;
export const getUser = async (): Promise<AuthUser | null> => (await current.signIn.credentials()).user;
export const getRefreshToken = async (): Promise<string | null> =>
  (await current.signIn.credentials()).refreshToken;

/** Notifies of every sign-in. Returns a function that unsubscribes. */
export const subscribeSignIns = signInListeners.add;
