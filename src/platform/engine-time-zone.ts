import { reloadAppAsync } from 'expo';
import { wait } from './clock';
import { readTimeZone } from './locale';

// A phone's script engine keeps the time zone in which it was started, and `Date` goes by it.
const timeZone = readTimeZone();

/** The phone agrees to a new start before it ends the app. */
const LONGEST_END_MS = 2000;

export const isElsewhere = (): boolean => readTimeZone() !== timeZone;

/** Starts the app anew. Returns only if the phone doesn't do it. */
export async function startAnew(): Promise<void> {
  await reloadAppAsync();
  await wait(LONGEST_END_MS);
}
