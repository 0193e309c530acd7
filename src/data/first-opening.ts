import { now } from '@/platform/clock';
import { createTurns } from './concurrency/in-turn';
import { ownEntry } from './own-entry';
import { createStoredMap } from './stored-map';

const REMEMBERED_MS = 30 * 24 * 60 * 60 * 1000;

/** When each notification or link was opened. */
const opened = createStoredMap<number>('vemra:opened:v1', (at) => Number(at) >= now() - REMEMBERED_MS);
const inTurn = createTurns();

/**
 * True once for each key. After a phone has ended the app, its next start gets the notification or link again
 * that had opened the window before.
 */
export const isFirstOpening = (key: string): Promise<boolean> =>
  inTurn(async () => {
    const isFirst = !ownEntry(await opened.read(), key);
    if (isFirst) await opened.change(key, now()).catch(() => undefined);
    return isFirst;
  });

/** An alarm's window adds it to its links, with the time, so that no two are the same. */
const MARK = '?opened=';

/** Whether a marked link has been opened before. */
export const isOldLink = async (link: string): Promise<boolean> =>
  link.includes(MARK) && !(await isFirstOpening(link));
