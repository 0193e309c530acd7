import { device } from './device.node.ts';

export const randomUuid = (): string | null => device.randomUuid();

export const random = (): number => device.random();
