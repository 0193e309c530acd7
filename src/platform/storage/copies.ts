/** The names of copies from the server begin with these. Where room is short, they make way for all else. */
export const COPIES = { content: 'vemra:sqlite-fallback:', conversations: 'vemra:conversations:' };
