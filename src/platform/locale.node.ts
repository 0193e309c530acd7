import { device } from './device.node.ts';

export const deviceLocales = (): string[] => device.locales;
export const deviceTimeZone = (): string => device.timeZone;
