/** Promises that a row draws nothing outside itself: a browser doesn't paint it again when it only moves. */
export const CONTAINED = { contain: 'content' };

/** Plain blocks take half the time of flex boxes to lay out, and rows have no space to share out. */
export const STACKED = { display: 'block' };

/** When rows above turn out higher than guessed, a browser holds one element in place: never this space. */
export const ROOM = { overflowAnchor: 'none' };
