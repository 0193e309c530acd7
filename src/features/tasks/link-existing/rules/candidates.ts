import { referenceId } from '@/data/identity';
import { canEditResource, canTransferResource } from '@/data/permissions';
import type { Checklist, Id, Note, Task } from '@/data/records';
import type { Language } from '@/i18n/language';
import { lowerIn } from '@/i18n/letter-case';

export type Candidate = Note | Checklist;

export const nameOf = (item: Candidate): string =>
  ('title' in item && item.title) || ('fileName' in item && item.fileName) || '';

export const isInWorkspace = (item: Candidate, workspaceId: Id | null | undefined): boolean =>
  referenceId(item.workspaceId) === String(workspaceId ?? '');

type Target = { task: Task; workspaceId: Id | null | undefined; query: string; language: Language };

/** The items that the user may move to the task. Items of other workspaces need the right to transfer. */
export function linkCandidates<T extends Candidate>(
  items: readonly T[],
  { task, workspaceId, query, language }: Target,
): T[] {
  const wanted = lowerIn(language, query.trim());
  return items.filter(
    (item) =>
      referenceId(item.taskId) !== String(task._id) &&
      (isInWorkspace(item, workspaceId) ? canEditResource(item) : canTransferResource(item)) &&
      lowerIn(language, nameOf(item)).includes(wanted),
  );
}

/** The project and task that the item belongs to now, or else its workspace. */
export const placeOf = ({ projectName, taskTitle, workspaceName }: Candidate): string =>
  projectName ? [projectName, taskTitle].filter(Boolean).join(' · ') : workspaceName || '';
