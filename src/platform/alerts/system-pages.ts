import { applicationId } from 'expo-application';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { Platform } from 'react-native';

/** Whether the app can open the system's settings and its clock app. */
export const canOpenSystemPages = Platform.OS === 'android';

/** Sets an alarm in the phone's clock app; fails where there is none that takes it. */
export async function setClockAlarm(at: Date, message: string): Promise<void> {
  await startActivityAsync('android.intent.action.SET_ALARM', {
    extra: {
      'android.intent.extra.alarm.HOUR': at.getHours(),
      'android.intent.extra.alarm.MINUTES': at.getMinutes(),
      'android.intent.extra.alarm.MESSAGE': message,
      'android.intent.extra.alarm.SKIP_UI': true,
    },
  });
}

export async function openChannelSettings(channelId: string): Promise<void> {
  await startActivityAsync(ActivityAction.CHANNEL_NOTIFICATION_SETTINGS, {
    extra: {
      'android.provider.extra.APP_PACKAGE': applicationId,
      'android.provider.extra.CHANNEL_ID': channelId,
    },
  });
}

/** From Android 14 on, the user has to allow full-screen alarms. */
export const needsFullScreenPermission = Platform.OS === 'android' && Number(Platform.Version) >= 34;

export async function openFullScreenAlarmSettings(): Promise<void> {
  await startActivityAsync('android.settings.MANAGE_APP_USE_FULL_SCREEN_INTENT', {
    data: `package:${applicationId}`,
  });
}
