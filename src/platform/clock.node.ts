import { isRunning } from './device.node.ts';

export const now = (): number => Date.now();

export function after(ms: number, work: () => void): () => void {
  const timer = setTimeout(() => isRunning() && work(), ms);
  return () => clearTimeout(timer);
}

export const wait = (ms: number): Promise<void> => new Promise((resolve) => void after(ms, resolve));
