import { expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { formatDeviceDateTime } from './device-time';

test('a time is written as the clocks show it where the phone is now', () => {
  const text = () =>
    formatDeviceDateTime('2026-06-04T22:30:00Z', 'en-GB', {
      day: 'numeric',
      hour: '2-digit',
      minute: '2-digit',
    });
  const zones = ['Europe/Warsaw', 'America/New_York', 'Europe/Warsaw'];
  const texts = zones.map((timeZone) => Object.assign(device, { timeZone }) && text());
  expect(texts).toEqual(['5, 00:30', '4, 18:30', '5, 00:30']);
});
