import type { ThreadType } from '@/data/api';
import { originalIdOf, serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';

/** Identifies a thread by its subject. */
export type ThreadRef = { type: ThreadType; id: Id };

/** Where this phone keeps what belongs to a thread. It stays the same when the subject reaches the server. */
export const threadPlace = ({ type, id }: ThreadRef): string => `${type}:${originalIdOf(id)}`;

/** Also true if one thread still has the local id that its subject had before it reached the server. */
export const isSameThread = (a: ThreadRef, b: ThreadRef): boolean =>
  a.type === b.type && serverIdOf(a.id) === serverIdOf(b.id);
