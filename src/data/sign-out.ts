import { wait } from '@/platform/clock';
import { loadNotifications } from '@/platform/notifications';
import { api } from './api';
import { forgetPushDevice, unregisterPushNotifications } from './push-device';
import type { AuthUser } from './records';
import { clearAuth, endSession, getUser } from './session';
import { clearWorkspaceSession } from './workspaces';

// Signing out must not hang on a slow connection.
const SERVER_WAIT_MS = 4000;

async function tellServer(): Promise<void> {
  await unregisterPushNotifications().catch(() => undefined);
  await api.logout();
}

async function cancelAlerts(): Promise<void> {
  const notifications = await loadNotifications();
  await notifications?.cancelAll();
}

/** All that the device holds for the user, but what waits to be sent: that stays for its owner. */
const forget = (user: AuthUser | null) =>
  Promise.allSettled([forgetPushDevice(), cancelAlerts(), clearWorkspaceSession(user)]);

/** The one way out, whoever asks for it. Fails only when the credentials can't be deleted. */
export async function signOut(): Promise<void> {
  const user = await getUser().catch(() => null);
  await endSession();
  await Promise.race([tellServer().catch(() => undefined), wait(SERVER_WAIT_MS)]);
  await forget(user);
  await clearAuth();
}

/** The same after the server has refused the sign-in: there is nobody left to tell. */
export async function endRefusedSignIn(user: AuthUser | null): Promise<void> {
  await forget(user);
  await clearAuth();
}
