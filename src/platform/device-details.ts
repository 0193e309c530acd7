import Constants from 'expo-constants';
import * as Device from 'expo-device';

/** What helps to understand a fault that somebody reports. */
export type DeviceDetails = Record<'model' | 'os' | 'osVersion' | 'appVersion', string | null>;

export const deviceDetails = (): DeviceDetails => ({
  model: Device.modelName || null,
  os: Device.osName || null,
  osVersion: Device.osVersion || null,
  appVersion: Constants.expoConfig?.version || null,
});
