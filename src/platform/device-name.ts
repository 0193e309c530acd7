import * as Device from 'expo-device';

/** What the user, or else the maker, calls this device. */
export const deviceName = (): string => Device.deviceName || Device.modelName || '';
