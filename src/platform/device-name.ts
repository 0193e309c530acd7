import * as Device from 'expo-device';

/** The name that the user gave this device, or else its model. */
export const deviceName = (): string => Device.deviceName || Device.modelName || '';
