import type { Sending } from '../exchange';

export type RequestOptions = Sending & {
  /** GET only: an identical read under way is joined instead of sent again. */
  dedupe?: boolean;
  /** Off: the change never goes to the offline queue. */
  queueWhenOffline?: boolean;
  suppressErrorLog?: boolean;
  /** Off: a 403 leaves the stored copy alone, for look-ups that the caller can do without. */
  purgeCacheOnAccessError?: boolean;
  /** When present, a 404 gives this value. */
  fallbackOn404?: unknown;
  skipAuth?: boolean;
};
