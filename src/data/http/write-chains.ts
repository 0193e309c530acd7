import { currentSession } from '../session';
import { change } from './change';
import type { RequestOptions } from './options';
import { allTurnsSettled } from './record-turns';

/** Sends once the writes made before under the same key have settled, whatever became of them. */
export const chainResourceWrite = (key: string, path: string, options: RequestOptions): Promise<unknown> =>
  change(currentSession(), path, options, key);

/** Settles once no change is on its way or held back, those made while it waits included. */
export const waitForPendingMutations = allTurnsSettled;
