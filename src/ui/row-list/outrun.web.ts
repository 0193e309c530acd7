import type { Renewals } from './outrun';

/** A browser moves only what moves down, and the field keeps the focus. */
export const renewOutrun = (renewals: Renewals): Renewals => renewals;
