import { keyValueStore } from '@/platform/storage/key-value-store';

const CHOICE = 'vemra:reminder-alarm-sound:v1';

/** The last is the phone's own; the others are packed into the app. */
export const ALARM_SOUNDS = [
  { value: 'alarm_classic.wav', label: 'remindersPage.alarm.sounds.classic' },
  { value: 'alarm_digital.wav', label: 'remindersPage.alarm.sounds.digital' },
  { value: 'alarm_chime.wav', label: 'remindersPage.alarm.sounds.chime' },
  { value: 'default', label: 'remindersPage.alarm.sounds.system' },
] as const;

/** The sound of every alarm, until the user picks another one in the phone's settings for their channel. */
export const ALARM_SOUND = ALARM_SOUNDS[0].value;

/** The choice stored on this device. Alarms don't follow it: they play the sound of their channel. */
export async function getAlarmSound(): Promise<string> {
  const chosen = await keyValueStore.get(CHOICE).catch(() => null);
  return ALARM_SOUNDS.find(({ value }) => value === chosen)?.value ?? ALARM_SOUND;
}
