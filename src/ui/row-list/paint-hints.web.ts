/** Promises that a row draws nothing outside itself: a browser doesn't paint it again when it only moves. */
export const CONTAINED = { contain: 'content' };

/** Rows that have no room to share out are laid out in half the time as plain blocks. */
export const STACKED = { display: 'block' };
