import type { Sending } from '../connection/exchange';
import type { Fields } from '../offline';
import type { Session } from '../session';

/** Options for changes that must not be lost, such as the autosave of a text. */
export type Saving = {
  /**
   * The server carries out a change once, however often it is sent with the same key. Another body needs
   * another key, or the server takes it for a repetition and ignores it. `newKey` makes a key.
   */
  idempotencyKey?: string;
  /**
   * Called when the server refuses the change. If it returns true, the change is queued and sent once more: a
   * second refusal makes it a conflict, and the person decides. If the server doesn't answer, the change is
   * queued without this call.
   */
  keepAfter?: (failure: Error) => boolean;
  /**
   * The fields as the person saw them before the change, if the stored copy may differ. What others have
   * written since then isn't overwritten: the person is asked.
   */
  base?: Fields;
  /**
   * The session in which the change was made, for one that may be sent after the sign-out. It then waits for
   * its owner's next sign-in. Its answer must enter no cache: somebody else may be signed in.
   */
  session?: Session;
  /**
   * The change isn't sent yet, only backed up on the device: if the app ends before, the next start sends it. Each call
   * replaces the backup with the same `idempotencyKey`, as the change itself does.
   */
  onlyBackUp?: boolean;
  /**
   * The backup stays until the caller calls `dropBackup`, not only until the outcome is known. So what is to come after
   * the change can be backed up first, and a change without an answer can be sent once more.
   */
  keepBackup?: boolean;
};

export type RequestOptions = Sending &
  Saving & {
    /** GET only: shares the answer of an identical read that is in flight. On by default. */
    dedupe?: boolean;
    /** GET only: the ETag of the answer that the caller has. The result is null if nothing is new. */
    known?: string;
    /** Off: the change never goes to the offline queue. */
    queueWhenOffline?: boolean;
    suppressErrorLog?: boolean;
    /** Off: a 403 doesn't delete the stored copy. For reads that the caller can do without. */
    purgeCacheOnAccessError?: boolean;
    /** When present, a 404 gives this value. */
    fallbackOn404?: unknown;
    skipAuth?: boolean;
  };
