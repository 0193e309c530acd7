import { currentSession } from '../session';
import { untilAborted } from './exchange';
import { askFirst, isSilent } from './silence';

/**
 * For reads that a change begins with. A silent server fails a read at once, but the line may go on a moment
 * later: then it is read again.
 */
export async function patiently<T>(read: () => Promise<T>, signal?: AbortSignal): Promise<T> {
  const session = currentSession();
  try {
    return await read();
  } catch (error) {
    if (!isSilent()) throw error;
    await session.untilEnd(untilAborted(signal, askFirst()));
    return read();
  }
}
