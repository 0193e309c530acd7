import type { ThreadType } from '@/data/api';
import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';

/** Names a thread: what it hangs on. */
export type ThreadRef = { type: ThreadType; id: Id };

/** The same for a thread whose task had only an id of this device when it was opened. */
export const isSameThread = (a: ThreadRef, b: ThreadRef): boolean =>
  a.type === b.type && serverIdOf(a.id) === serverIdOf(b.id);
