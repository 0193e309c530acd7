import { AsyncLocalStorage } from 'node:async_hooks';

// Every id that the app makes up names the step in which it was made. So each request, and each record
// made on a phone, can be traced back to what the person did.
const step = new AsyncLocalStorage<number>();

export const during = <T>(number: number, work: () => T): T => step.run(number, work);

// At the end of the UUID, since the app puts the time in front.
export const tagged = (count: number): string =>
  `00000000-0000-4000-8000-${hex(step.getStore() ?? 0, 7)}${hex(count, 5)}`;

const hex = (number: number, length: number) => number.toString(16).padStart(length, '0');

/** The step in which an id was made on a phone; 0 for any other id, or if no step made it. */
export function stepOf(id: string): number {
  const [, digits = '0'] = /:[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-([0-9a-f]{7})/.exec(id) ?? [];
  return Number.parseInt(digits, 16);
}
