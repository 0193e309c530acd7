/** Promises that a row draws nothing outside itself: a browser doesn't paint it again when it only moves. */
export const CONTAINED = { contain: 'content' };

/** Rows that have no room to share out are laid out in half the time as plain blocks. */
export const STACKED = { display: 'block' };

/** When rows above turn out higher than guessed, a browser holds a row in its place, never the empty room. */
export const ROOM = { overflowAnchor: 'none' };
