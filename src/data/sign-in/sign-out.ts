import { wait } from '@/platform/clock';
import { api } from '../api';
import type { AuthUser } from '../records';
import { endAllReminderAlerts } from '../reminders';
import {
  clearAuth,
  deleteFormerUser,
  endSession,
  forgetStoredSignIn,
  getUser,
  readFormerUser,
} from '../session';
import { clearWorkspaceSession } from '../workspaces';
import { forgetPushDevice, unregisterPushNotifications } from './push-device';

// Signing out must not hang on a slow connection.
const LONGEST_WAIT_MS = 4000;

const attempt = (work: Promise<unknown>): Promise<unknown> =>
  Promise.race([work.catch(() => undefined), wait(LONGEST_WAIT_MS)]);

async function tellServer(): Promise<void> {
  await unregisterPushNotifications().catch(() => undefined);
  await api.logout();
}

/** All that the device holds for the user, but what waits to be sent: that stays for its owner. */
async function forget(user: AuthUser | null): Promise<void> {
  await Promise.all([attempt(forgetPushDevice()), attempt(endAllReminderAlerts())]);
  await clearWorkspaceSession(user).catch(() => undefined);
  await deleteFormerUser().catch(() => undefined);
}

/** Goes on with what the app was closed in the middle of. Nobody is signed in by then. */
export async function finishSignOut(): Promise<void> {
  const user = await readFormerUser().catch(() => null);
  if (user) await forget(user);
}

/** The one way out, whoever asks for it. Fails only when the credentials can't be deleted. */
export async function signOut(): Promise<void> {
  const user = await getUser().catch(() => null);
  await endSession();
  await forgetStoredSignIn();
  await attempt(tellServer());
  // First: whatever the app still read in this name would be stored again.
  await clearAuth(user).finally(() => forget(user));
}

/** The same for a sign-in that the server has refused: there it has ended already. */
export async function endRefusedSignIn(user: AuthUser | null): Promise<void> {
  await clearAuth(user);
  await forget(user);
}
