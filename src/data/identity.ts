import type { AuthUser, Id, Reference } from './records';
import { lowerPlain } from './turkish';

/** The id that a reference names, or that of a record; "" for a missing one. */
export function referenceId(reference: Reference | undefined): string {
  const id = typeof reference === 'object' ? reference?._id || reference?.id : reference;
  return id ? String(id) : '';
}

type Linked = { projectId?: Reference; projectName?: string };

/**
 * The project in which a note or checklist can be opened, or "". Of a record that was shared without its project, the
 * server leaves out the project's name.
 */
export const openProjectId = ({ projectId, projectName }: Linked): Id =>
  projectName === '' ? '' : referenceId(projectId);

/** The id by which a signed-in user is known, or "". */
export function userIdOf(user: AuthUser | null | undefined): string {
  return String(user?.userId || user?.id || user?._id || '');
}

/** Normalizes an e-mail address, or a value from the server, for comparison; "" if it isn't a string. */
export const folded = (text: unknown): string => (typeof text === 'string' ? lowerPlain(text.trim()) : '');
