import { wait } from '@/platform/clock';
import { api } from '../api';
import { userIdOf } from '../identity';
import { forgetDeviceRecord } from '../project-lock';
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
import { forgetPushDevice, unregisterPushDevice } from './push-device';

// Signing out must not hang on a slow connection.
const LONGEST_WAIT_MS = 4000;

const attempt = (work: Promise<unknown>): Promise<unknown> =>
  Promise.race([work.catch(() => undefined), wait(LONGEST_WAIT_MS)]);

async function tellServer(): Promise<void> {
  await unregisterPushDevice().catch(() => undefined);
  await api.logout();
}

export const stopPushes = (): Promise<unknown> => attempt(forgetPushDevice());
export const stopAlerts = (): Promise<unknown> => attempt(endAllReminderAlerts());

/** Deletes the user's data from the device, except unsent changes: they stay for their owner. */
async function forget(user: AuthUser | null): Promise<void> {
  await stopAlerts();
  await clearWorkspaceSession(user).catch(() => undefined);
  await forgetDeviceRecord(userIdOf(user).trim()).catch(() => undefined);
  await deleteFormerUser().catch(() => undefined);
}

/** Finishes a sign-out during which the app was closed, but for its pushes. Nobody is signed in by then. */
export async function finishSignOut(): Promise<void> {
  const user = await readFormerUser().catch(() => null);
  if (user) await forget(user);
}

/** Signs the user out. Fails only if the credentials can't be deleted. */
export async function signOut(): Promise<void> {
  const user = await getUser().catch(() => null);
  await endSession();
  await forgetStoredSignIn();
  await attempt(tellServer());
  // Before the rest: while signed in, the app could read the user's data again and store it.
  await clearAuth(user).finally(() => Promise.all([stopPushes(), forget(user)]));
}

/** Like `signOut`, for a sign-in that the server has refused and so has ended already. */
export async function endRefusedSignIn(user: AuthUser | null): Promise<void> {
  await clearAuth(user);
  await Promise.all([stopPushes(), forget(user)]);
}
