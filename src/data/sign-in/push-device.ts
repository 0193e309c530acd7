import type { NotificationService } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { deviceName } from '@/platform/device-name';
import { secureStore } from '@/platform/storage/secure-store';
import { api } from '../api';
import { createTurns } from '../concurrency/in-turn';
import { watchComingBack } from '../connection/coming-back';
import { currentSession, getToken, SessionEnded } from '../session';

/** Stored before the phone asks for a token, empty at first, and deleted once the phone has given it up. */
const KEY = 'push_token';
/** Set once the server has accepted the token. */
const TAKEN = 'push_token_taken';
/** Stored in place of a former user's token, until the phone has given it up. */
const FORMER = 'former';

/** A token that is asked for while the former user's is being given up would be lost with it. */
const inTurn = createTurns();
let stopWaiting = () => {};

/** Whether the server's pushes reach this device. */
export const hasPushDevice = async (): Promise<boolean> => Boolean(await secureStore.get(TAKEN));

/** Registers this device for the signed-in user's pushes. Returns its token. */
export function registerPushDevice(notifications: NotificationService, projectId: string): Promise<string> {
  const session = currentSession();
  return inTurn(async () => {
    if (session.hasEnded) throw new SessionEnded();
    const known = await secureStore.get(KEY);
    // The phone would return the same token again, to which the server may still send the former user's pushes.
    if (known === FORMER) await notifications.dropPushToken();
    if (known === null || known === FORMER) await secureStore.set(KEY, '');
    const token = await notifications.getPushToken(projectId);
    await secureStore.set(KEY, token);
    if (session.hasEnded) throw new SessionEnded();
    await api.registerPushDevice({ token, platform: 'android', deviceName: deviceName() });
    await secureStore.set(TAKEN, '1');
    return token;
  });
}

/** Tells the server to send this device no more pushes of the user who is signing out. */
export async function unregisterPushDevice(): Promise<void> {
  const token = await secureStore.get(KEY);
  if (token && token !== FORMER) await api.unregisterPushDevice(token);
}

/**
 * Stops the former user's pushes on the device, whether or not the server knows of the sign-out. The phone
 * needs a connection for it: without one, this is tried again once it is back.
 */
export const forgetPushDevice = (): Promise<void> =>
  inTurn(async () => {
    stopWaiting();
    const notifications = await getNotificationsModule();
    // Even if there is no token: the app's icon has a badge without pushes too.
    await notifications?.setBadgeCount(0).catch(() => undefined);
    if ((await secureStore.get(KEY)) === null) return;
    await secureStore.set(KEY, FORMER);
    await secureStore.delete(TAKEN);
    try {
      await notifications?.dropPushToken();
      // Pushes may have come since the sign-out.
      if (!(await getToken())) await notifications?.cancelAll();
      await secureStore.delete(KEY);
    } catch {
      stopWaiting = watchComingBack(tryAgain, () => true);
    }
  });

async function tryAgain(): Promise<void> {
  const isSignedIn = Boolean(await getToken().catch(() => null));
  if (!isSignedIn) await forgetPushDevice().catch(() => undefined);
}
