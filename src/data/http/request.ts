import { untilSilent } from '../connection/exchange';
import { currentSession, type Session } from '../session';
import { change } from './change';
import type { RequestOptions } from './options';
import { read } from './read';

/** The session that a call belongs to: the present one, unless the caller's sign-in is over. */
const sessionOf = ({ session }: RequestOptions): Session =>
  session?.signIn.isOver ? session : currentSession();

/**
 * Calls the server. Returns the parsed answer or, for a change that had to be queued, the fields that it set.
 * Throws an `ApiError` if the server refuses.
 */
export function request(path: string, options: RequestOptions = {}): Promise<unknown> {
  const isRead = (options.method ?? 'GET').toUpperCase() === 'GET';
  const session = sessionOf(options);
  // A read doesn't only wait for its answer, but also for changes in flight and for a new token.
  return isRead ? untilSilent(read(session, path, options)) : change(session, path, options);
}

/** Makes a change after the earlier ones with the same `key`, whether they succeeded or not. */
export const chainResourceWrite = (key: string, path: string, options: RequestOptions): Promise<unknown> =>
  change(sessionOf(options), path, options, key);
