import { reloadAppAsync } from 'expo';
import { readTimeZone } from './locale';

// A phone's script engine keeps the time zone in which it was started, and `Date` goes by it.
let timeZone = readTimeZone();

export const isElsewhere = (): boolean => readTimeZone() !== timeZone;

/** Starts the app anew. If the phone doesn't, the app goes on in the old time zone: it never tries twice. */
export async function startAnew(): Promise<void> {
  timeZone = readTimeZone();
  await reloadAppAsync();
}
