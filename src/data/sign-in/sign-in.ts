import { wait } from '@/platform/clock';
import { type AuthResponse, api } from '../api';
import { getToken, saveAuth, saveAuthUser } from '../session';
import { clearWorkspaceSession } from '../workspaces';
import { finishSignOut, signOut, stopAlerts, stopPushes } from './sign-out';

/** Applies a sign-in that the server has accepted, after signing out the previous user. */
export async function enterSession({ token, user, refreshToken }: AuthResponse): Promise<void> {
  if (await getToken()) await signOut();
  // A phone that was set up from an older one lists the alerts of that one, but would never ring for them.
  else await Promise.all([stopPushes(), finishSignOut(), stopAlerts()]);
  await clearWorkspaceSession(user);
  await saveAuth(token, user, refreshToken);
}

// Nobody notices this wait: the splash screen takes longer.
const CONFIRMATION_WAIT_MS = 1000;

/**
 * Whether somebody is signed in. Only a missing or a refused token says no:
 * without an answer in time, the app opens with what the device has.
 */
export async function isSignedIn(): Promise<boolean> {
  if (!(await getToken())) {
    void stopPushes();
    await finishSignOut();
    return false;
  }
  const confirmation = api
    .me()
    .then(saveAuthUser)
    .catch(() => undefined);
  await Promise.race([confirmation, wait(CONFIRMATION_WAIT_MS)]);
  return Boolean(await getToken());
}
