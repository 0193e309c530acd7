/** Copies from the server lie under names that begin with this. Where room is short, they make way for all else. */
export const COPIES = 'vemra:sqlite-fallback:';
