/*
 * Builds the handlers that the project list gives to its cards and its selection. Unarchive and
 * restore run at once, while trash and deleteForever go through a question first. Each handler for
 * one card wraps its project in an array, because leave and permitsRemoval take a list, and passes
 * the request as a function for leave to run.
 */
import type { Project } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { useTranslation } from '@/i18n';
import { useScopeChanges } from '@/shell/card-list';
import type { ProjectList } from './useProjectList';

const { project: CALLS } = RESOURCE_CALLS;

/** The actions of the project list, for single cards and for the selection. */
export function useProjectChanges(list: ProjectList) {
  const { t } = useTranslation();
  const { ask, leave, bulk, permitsRemoval } = useScopeChanges({
    type: 'project',
    texts: 'projectNotesPage',
    list,
    bulkMessage: (count, message) => t('projectNotesPage.bulk.confirmation', { count, message }),
    // Forced, so that the list is loaded again from its source after a change.
    onSettled: () => list.load({ isForced: true }),
  });
  return {
    bulk,
    unarchive: (project: Project) => void leave([project], () => CALLS.unarchive(project._id)),
    restore: (project: Project) => void leave([project], () => CALLS.restore(project._id)),
    trash: (project: Project) =>
      ask(
        { title: project.name, message: t('projectNotesPage.trash.message'), confirm: 'moveToTrash' },
        () => void leave([project], () => CALLS.trash(project._id)),
      ),
    deleteForever: (project: Project) =>
      ask(
        {
          title: project.name,
          message: t('notesPage.dialogs.deleteForeverMessage'),
          confirm: 'deleteForever',
        },
        async () => {
          // Permission is checked only after the user has confirmed. If it is refused, leave is
          // not called and the project stays.
          if (await permitsRemoval([project])) void leave([project], () => CALLS.deleteForever(project._id));
        },
      ),
  };
}

export type ProjectChanges = ReturnType<typeof useProjectChanges>;
