import { getNotificationsModule } from '@/platform/alerts/notifications';
import { deviceName } from '@/platform/device-name';
import { secureStore } from '@/platform/storage/secure-store';
import { api } from '../api';

const KEY = 'push_token';

/** Whether the server's pushes reach this device. */
export const hasPushDevice = async (): Promise<boolean> => Boolean(await secureStore.get(KEY));

/** Has the pushes of the signed-in user sent to this device. */
export async function registerPushToken(token: string): Promise<void> {
  await secureStore.set(KEY, token);
  await api.registerPushDevice({ token, platform: 'android', deviceName: deviceName() });
}

/** Also where the server can't be told, no push of this user reaches the device any more. */
export async function forgetPushDevice(): Promise<void> {
  const notifications = await getNotificationsModule();
  // The app's icon counts what is new without pushes too.
  await notifications?.setBadgeCount(0).catch(() => undefined);
  if (!(await secureStore.get(KEY))) return;
  await secureStore.delete(KEY);
  await notifications?.dropPushToken().catch(() => undefined);
}

/** Takes back the device's registration, if there is one. Fails when the server could not be told. */
export async function unregisterPushNotifications(): Promise<void> {
  const token = await secureStore.get(KEY);
  if (!token) return;
  try {
    await api.unregisterPushDevice(token);
  } finally {
    await forgetPushDevice();
  }
}
