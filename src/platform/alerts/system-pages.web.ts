export const canOpenSystemPages = false;
export const needsFullScreenPermission = false;

const refuse = async (): Promise<void> => {
  throw new Error('A browser has no such page.');
};

export const setClockAlarm = refuse as (at: Date, message: string) => Promise<void>;
export const openChannelSettings = refuse as (channelId: string) => Promise<void>;
export const openFullScreenAlarmSettings = refuse;
