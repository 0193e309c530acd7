import { getNotificationsModule } from '@/platform/alerts/notifications';
import { deviceName } from '@/platform/device-name';
import { secureStore } from '@/platform/storage/secure-store';
import { api } from '../api';

const KEY = 'push_token';
/** Set once the server has accepted the token. The token itself is stored before: the answer may be lost. */
const TAKEN = 'push_token_taken';

/** Whether the server's pushes reach this device. */
export const hasPushDevice = async (): Promise<boolean> => Boolean(await secureStore.get(TAKEN));

/** Registers this device for the signed-in user's pushes. */
export async function registerPushToken(token: string): Promise<void> {
  await secureStore.set(KEY, token);
  await api.registerPushDevice({ token, platform: 'android', deviceName: deviceName() });
  await secureStore.set(TAKEN, '1');
}

/** Stops this user's pushes on the device, even if the server can't be told. */
export async function forgetPushDevice(): Promise<void> {
  const notifications = await getNotificationsModule();
  // The app's icon has a badge even without pushes.
  await notifications?.setBadgeCount(0).catch(() => undefined);
  if (!(await secureStore.get(KEY))) return;
  await secureStore.delete(TAKEN);
  await secureStore.delete(KEY);
  await notifications?.dropPushToken().catch(() => undefined);
}

/** Cancels the device's registration, if there is one. Fails if the server couldn't be told. */
export async function unregisterPushNotifications(): Promise<void> {
  const token = await secureStore.get(KEY);
  if (!token) return;
  try {
    await api.unregisterPushDevice(token);
  } finally {
    await forgetPushDevice();
  }
}
