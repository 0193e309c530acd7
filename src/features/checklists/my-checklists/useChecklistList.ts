/*
 * Supplies the checklists of one scope by giving the shared list hook two rules. `choose` decides
 * which records belong to the scope, and `isHidden` holds back those that are reached through a
 * visible project.
 */
import type { AppData } from '@/data/app-data';
import type { Checklist } from '@/data/records';
import { isInsideVisibleProject, isResourceOwnedByUser } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Scope, useScopedList } from '@/shell/card-list';

/** Checklists in a visible project aren't listed: they are reached through the project. */
const isInProject = (checklist: Checklist, { projects }: AppData) =>
  isInsideVisibleProject(checklist, new Set(projects.map(({ _id }) => String(_id))));

/** The user's active, archived or deleted checklists. */
export function useChecklistList(scope: Scope) {
  const { t } = useTranslation();
  return useScopedList('checklist', scope, {
    loadFailure: t('checklists.errors.loadFailed'),
    tellsWhenEmpty: true,
    // The trash shows only what the user owns. The other scopes leave out records marked as
    // deleted, whoever owns them.
    choose: (checklists, { currentUser }) =>
      checklists.filter((checklist) =>
        scope === 'trash' ? isResourceOwnedByUser(checklist, currentUser) : !checklist.isDeleted,
      ),
    isHidden: scope === 'active' ? isInProject : undefined,
  });
}

/**
 * Follows the hook's return type, so the card and the changes stay in step with it.
 */
export type ChecklistList = ReturnType<typeof useChecklistList>;
