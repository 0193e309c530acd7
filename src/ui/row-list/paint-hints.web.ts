/** Promises that a row draws nothing outside itself: a browser doesn't paint it again when it only moves. */
export const CONTAINED = { contain: 'content' };

/** Plain blocks take half the time of flex boxes to lay out, and rows have no space to share out. */
export const STACKED = { display: 'block' };

/**
 * For the empty space in place of rows. When rows above it turn out higher than guessed, a browser keeps one
 * element where it is on the screen: that must be a row.
 */
export const ROOM = { overflowAnchor: 'none' };
