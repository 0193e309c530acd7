import { unreadable } from '../refusals.ts';
import type { ContentKind } from '../store/types.ts';

export const kinds = ['project', 'task', 'note', 'checklist'] as const;

/** The kind that a path or query names. */
export function kindIn(text: unknown): ContentKind {
  const kind = kinds.find((row) => row === text);
  if (!kind) throw unreadable('This kind of thing is not known here.');
  return kind;
}
