import type { TFunction } from 'i18next';
import { codeOf } from '@/data/connection/failure';
import type { ResourceType } from '@/data/records';

/**
 * The alert if a note or checklist can't be restored or moved to a task or project, since that has one already.
 * Null for any other error.
 */
export function explainTakenPlace(
  error: unknown,
  type: ResourceType | undefined,
  t: TFunction,
): { title: string; message: string } | null {
  const isLimit = codeOf(error) === 'LINKED_RESOURCE_LIMIT';
  const hasText = type === 'note' || type === 'checklist';
  if (!isLimit || !hasText) return null;
  return { title: t('taskLinks.limit.title'), message: t(`taskLinks.limit.${type}`) };
}
