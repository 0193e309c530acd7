import type { Sending } from '../connection/exchange';
import type { Fields } from '../offline';

/** How a change is made whose loss nobody would forgive, such as a text that saves itself. */
export type Saving = {
  /**
   * Names the change for good: sent again under the same key, it is made once. Another body needs another
   * key, or the server takes it for the first one and ignores it. `newOperationId` gives one.
   */
  idempotencyKey?: string;
  /**
   * Asked when the server refuses the change. With true it joins the queue, as one that was sent: it is sent
   * once more, and another refusal makes it a conflict, which the person settles. Without an answer it joins anyway.
   */
  keepAfter?: (failure: Error) => boolean;
  /**
   * The fields as the person saw them before the change, where the stored copy may have others. Whoever wrote
   * those is then asked about, and not overwritten.
   */
  base?: Fields;
};

export type RequestOptions = Sending &
  Saving & {
    /** GET only: an identical read under way is joined instead of sent again. */
    dedupe?: boolean;
    /** GET only: what the server called an answer that the caller still has. Null when it says the same. */
    known?: string;
    /** Off: the change never goes to the offline queue. */
    queueWhenOffline?: boolean;
    suppressErrorLog?: boolean;
    /** Off: a 403 leaves the stored copy alone, for look-ups that the caller can do without. */
    purgeCacheOnAccessError?: boolean;
    /** When present, a 404 gives this value. */
    fallbackOn404?: unknown;
    skipAuth?: boolean;
  };
