import { userIdOf } from '../identity';
import type { AuthUser } from '../records';

type Content = { projects?: unknown; currentUser?: AuthUser };

/**
 * All content in an answer that may wrap it in `data`. It takes the place of the stored copy, so an error in
 * its place is refused, and so is what belongs to somebody else, as from a careless cache on the way.
 */
export function contentIn(answer: unknown, userId: string): object {
  const body = (answer ?? {}) as Content & { data?: Content };
  const { projects, currentUser } = body.data ?? body;
  const isOwn = !currentUser || userIdOf(currentUser) === userId;
  if (!Array.isArray(projects) || !isOwn) throw new Error('Sunucudan beklenmeyen yanıt alındı');
  return body.data ?? body;
}
