import { userIdOf } from '../identity';
import type { AuthUser } from '../records';

type Content = { projects?: unknown; currentUser?: AuthUser };

/**
 * The content in an answer, which may be wrapped in `data`. It will replace the stored copy. So this throws
 * if the answer is an error, or somebody else's content, which a proxy may have cached by mistake.
 */
export function contentIn(answer: unknown, userId: string): object {
  const body = (answer ?? {}) as Content & { data?: Content };
  const { projects, currentUser } = body.data ?? body;
  const isOwn = !currentUser || userIdOf(currentUser) === userId;
  if (!Array.isArray(projects) || !isOwn) throw new Error('Sunucudan beklenmeyen yanıt alındı');
  return body.data ?? body;
}
