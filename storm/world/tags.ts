import { AsyncLocalStorage } from 'node:async_hooks';
import { deviceOf } from '../history/step.ts';

// Every random id of the app contains the number of the step in which it was made. So each request, and each
// record made on a phone, can be traced back to what the person did.
const step = new AsyncLocalStorage<number>();

export const during = <T>(number: number, work: () => T): T => step.run(number, work);

// The step stands near the end: in the ids of records, the app writes the time over the beginning.
export const tagged = (count: number, phone: number): string =>
  `00000000-0000-4000-8000-${hex(step.getStore() ?? 0, 7)}${hex(count, 4)}${hex(phone, 1)}`;

const hex = (number: number, length: number) => number.toString(16).padStart(length, '0');

const TAGGED = /:[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-([0-9a-f]{7})[0-9a-f]{4}([0-9a-f])/;

/** The step in which an id was made on a phone; 0 for any other id, or if no step made it. */
export const stepOf = (id: string): number => Number.parseInt(TAGGED.exec(id)?.[1] ?? '0', 16);

/**
 * The window that made a change, by the change's key: a browser's first window also sends what its second one has
 * left. `sender` for any other change.
 */
export function writerOf(key: string, sender: number): number {
  const writer = Number.parseInt(TAGGED.exec(key)?.[2] ?? '', 16);
  return deviceOf(writer) === sender ? writer : sender;
}
