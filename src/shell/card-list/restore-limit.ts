import { codeOf } from '@/data/connection/failure';
import type { ResourceType } from '@/data/records';

/** A task or project section holds one note and one checklist: there may be no room for a restored one. */
export function explainRestoreLimit(
  error: unknown,
  type: ResourceType,
  t: (key: string) => string,
): { title: string; message: string } | null {
  const isLimit = codeOf(error) === 'LINKED_RESOURCE_LIMIT';
  const hasText = type === 'note' || type === 'checklist';
  if (!isLimit || !hasText) return null;
  return { title: t('taskLinks.limit.title'), message: t(`taskLinks.limit.${type}`) };
}
