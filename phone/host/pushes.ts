import { randomUUID } from 'node:crypto';

/** How pushes reach this phone. Like `createAlerts`, it outlives the app. */
export function createPushes() {
  let token: string | null = null;
  let registration: string | null = null;
  let isOnline = true;
  const needConnection = () => {
    if (!isOnline) throw new Error('This phone has no connection.');
  };
  return {
    token: () => token,
    setOnline: (online: boolean) => {
      isOnline = online;
    },
    tokens: {
      getDevicePushTokenAsync: async () => {
        if (!token) needConnection();
        token ??= randomUUID();
        return token;
      },
      unregisterForNotificationsAsync: async () => {
        needConnection();
        token = null;
      },
    },
    registration: {
      getInstallationIdAsync: async () => 'phone-1',
      getRegistrationInfoAsync: async () => registration,
      setRegistrationInfoAsync: async (info: string | null) => {
        registration = info;
      },
    },
  };
}
