import { currentSession } from '../session';
import { change } from './change';
import type { RequestOptions } from './options';
import { read } from './read';

/**
 * The one road to the server. Gives the parsed answer, or for a change that had to be queued the
 * record that stands for it. Fails with an `ApiError` when the server refuses.
 */
export function request(path: string, options: RequestOptions = {}): Promise<unknown> {
  const isRead = (options.method ?? 'GET').toUpperCase() === 'GET';
  return (isRead ? read : change)(currentSession(), path, options);
}

/** Makes a change after the one made before it under the same key, whatever became of that. */
export const chainResourceWrite = (key: string, path: string, options: RequestOptions): Promise<unknown> =>
  change(currentSession(), path, options, key);
