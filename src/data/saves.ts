import { mayPass } from './connection/failure';
import { ApiError, type Saving } from './http';
import { dropBackup, localIdOf, newKey, QueueRefusal } from './offline';
import type { Id } from './records';
import type { Session } from './session';

/** A save of a record, with what its store remembers of it. A new record has no id yet. */
export type Save<T> = { id: Id | null; request: (saving: Saving) => Promise<T> };

/**
 * Sends the saves of an open record, one after the other. Its page may end at any moment, so two are backed up: the
 * save in flight, and the one that would follow it now (`next`, null if there is nothing to save). A backup is dropped
 * only once there is one of what follows.
 */
export function createSaves<T, S extends Save<T>>(
  type: 'note' | 'checklist',
  session: Session,
  next: () => S | null,
) {
  let inFlight: (S & { id: Id; key: string; wasSent: boolean }) | null = null;
  /** The key of the next save, once that is backed up. */
  let nextKey: string | null = null;

  async function backUp(): Promise<void> {
    const save = next();
    if (save) {
      nextKey ??= newKey();
      // Without a workspace, the save itself tells of that.
      await save.request({ session, idempotencyKey: nextKey, onlyBackUp: true }).catch(() => {});
    } else if (nextKey) {
      void dropBackup(nextKey);
      nextKey = null;
    }
  }

  function begin(save: S) {
    const key = nextKey ?? newKey();
    nextKey = null;
    return { ...save, key, id: save.id ?? localIdOf(type, key), wasSent: false };
  }

  return {
    /** What `next` builds on. A new record has its local id here. */
    inFlight: () => inFlight,
    /** Call after each change. */
    backUp,
    /**
     * Call when the save before has ended. If that got no answer, sends it once more in place of `save`: anything else
     * could make a second record, or the same item twice. `accept` gets what was sent.
     */
    async send(save: S, options: Saving, accept: (answer: T, sent: S) => void): Promise<void> {
      inFlight ??= begin(save);
      const sent = inFlight;
      let isOver = true;
      try {
        // The backup with this key may have held more than is sent now.
        void backUp();
        accept(await sent.request({ ...options, session, idempotencyKey: sent.key, keepBackup: true }), sent);
      } catch (error) {
        // If the server fails now, it may still have the save from an earlier try, which got no answer.
        const isRefused = error instanceof ApiError && !(sent.wasSent && mayPass(error));
        // What the queue doesn't take without a connection was not sent. Of any other save the server may know.
        sent.wasSent ||= !(error instanceof QueueRefusal);
        isOver = !sent.wasSent || isRefused;
        throw error;
      } finally {
        if (isOver) inFlight = null;
        await backUp();
        if (isOver) await dropBackup(sent.key);
      }
    },
  };
}
