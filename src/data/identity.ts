import type { AuthUser, Reference } from './records';

/** The id that a reference names, or that of a record; "" for a missing one. */
export function referenceId(reference: Reference | undefined): string {
  const id = typeof reference === 'object' ? reference?._id || reference?.id : reference;
  return id ? String(id) : '';
}

/** The id by which a signed-in user is known, or "". */
export function userIdOf(user: AuthUser | null | undefined): string {
  return String(user?.userId || user?.id || user?._id || '');
}

/** An e-mail address, or a word of the server's, as it is compared with others; "" for what is no text. */
export const folded = (text: unknown): string => (typeof text === 'string' ? text.trim().toLowerCase() : '');
