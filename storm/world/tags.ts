import { AsyncLocalStorage } from 'node:async_hooks';

// Every id that the app makes up names the step in which it was made. So each request, and each record
// made on a phone, can be traced back to what the person did.
const step = new AsyncLocalStorage<number>();

export const during = <T>(number: number, work: () => T): T => step.run(number, work);

export const tagged = (count: number): string =>
  `${(step.getStore() ?? 0).toString(16).padStart(8, '0')}-0000-4000-8000-${count.toString(16).padStart(12, '0')}`;

/** The step in which an id of a phone was made; 0 when it is none, or nobody did anything. */
export function stepOf(id: string): number {
  const [, hex = '0'] = /:([0-9a-f]{8})-0000-4000-8000-/.exec(id) ?? [];
  return Number.parseInt(hex, 16);
}
