import { referenceId } from '../identity';
import type { Reference } from '../records';

/** The workspace of a new record: the first candidate that names one. Without any, nothing can be created. */
export function targetWorkspace(...candidates: (Reference | undefined)[]): string {
  const target = candidates.map(referenceId).find((id) => id !== '');
  if (!target) throw new Error('Yeni içerik için hedef çalışma alanını seçin.');
  return target;
}
