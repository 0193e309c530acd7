import { keyValueStore } from '@/platform/storage/key-value-store';

const CHOICE = 'vemra:reminder-alarm-sound:v1';

/** The last is the phone's own; the others are packed into the app. */
export const ALARM_SOUNDS = [
  { value: 'alarm_classic.wav', label: 'remindersPage.alarm.sounds.classic' },
  { value: 'alarm_digital.wav', label: 'remindersPage.alarm.sounds.digital' },
  { value: 'alarm_chime.wav', label: 'remindersPage.alarm.sounds.chime' },
  { value: 'default', label: 'remindersPage.alarm.sounds.system' },
] as const;

/** What every alarm rings with. The user picks another one in the channel's settings. */
export const ALARM_SOUND = ALARM_SOUNDS[0].value;

/** The choice stored on this device. The notification channel may play another sound. */
export async function getAlarmSound(): Promise<string> {
  const chosen = await keyValueStore.get(CHOICE).catch(() => null);
  return ALARM_SOUNDS.find(({ value }) => value === chosen)?.value ?? ALARM_SOUND;
}
