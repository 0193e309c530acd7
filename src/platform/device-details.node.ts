import type { DeviceDetails } from './device-details.ts';

export const deviceDetails = (): DeviceDetails => ({
  model: 'Test phone',
  os: 'Android',
  osVersion: '16',
  appVersion: null,
});
