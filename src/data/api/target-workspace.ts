import { referenceId } from '../identity';
import type { Reference } from '../records';

/** Where a new record goes, as text. Nothing is created without a place. */
export function targetWorkspace(...candidates: (Reference | undefined)[]): string {
  const target = candidates.map(referenceId).find((id) => id !== '');
  if (!target) throw new Error('Yeni içerik için hedef çalışma alanını seçin.');
  return target;
}
