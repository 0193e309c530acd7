/** What a test's phone was asked to open, and whether its clock app takes alarms. */
export const testSystemPages = { hasClock: true, clockAlarms: [] as string[] };

export const canOpenSystemPages = true;
export const needsFullScreenPermission = true;

export async function setClockAlarm(at: Date, message: string): Promise<void> {
  if (!testSystemPages.hasClock) throw new Error('No activity found');
  testSystemPages.clockAlarms.push(`${at.toISOString()} ${message}`);
}

export const openChannelSettings = async (): Promise<void> => {};
export const openFullScreenAlarmSettings = async (): Promise<void> => {};
