/*
 * Words the archive's page, menus, questions and failure messages through the translation
 * function. Fixed texts are looked up once per call, while those that depend on an item or a
 * selection are functions. Tasks get their own wording throughout, because removing an archived
 * task is final and other items go to the trash.
 */
import type { TFunction } from 'i18next';
import type { StoredTexts } from './texts';

export function archiveTexts(t: TFunction): StoredTexts {
  const cancel = t('common.cancel');
  const tryAgain = t('archivePage.errors.tryAgain');
  return {
    title: t('workspaceProjects.titles.archive'),
    empty: t('workspaceProjects.empty.archive'),
    untitled: (type) => t(`assignedPage.untitled.${type}`),
    loadFailure: { title: t('archivePage.errors.loadTitle'), message: tryAgain },
    openSearch: t('archivePage.accessibility.search'),
    search: { placeholder: t('archivePage.search.placeholder'), prompt: t('archivePage.search.prompt') },
    menu: {
      restore: t('archivePage.menu.restore'),
      // A task reads the key archivePage.menu.deletePermanently, any other type
      // archivePage.menu.trash.
      remove: (type) => t(`archivePage.menu.${type === 'task' ? 'deletePermanently' : 'trash'}`),
      close: t('archivePage.menu.close'),
    },
    selection: {
      restore: t('archivePage.accessibility.restoreSelected'),
      remove: t('archivePage.accessibility.trashSelected'),
      close: t('archivePage.accessibility.closeSelection'),
    },
    restoreFailure: { title: t('archivePage.errors.restore'), message: tryAgain },
    remove: ({ resourceType }) => {
      const label = t(`archivePage.types.${resourceType}`);
      // Comes before the general case, so that a task is never announced as going to the trash.
      if (resourceType === 'task') {
        return {
          question: {
            title: t('archivePage.singleTrash.taskTitle'),
            message: t('archivePage.singleTrash.taskWarning'),
            cancel,
            confirm: t('archivePage.actions.deletePermanently'),
          },
          failure: { title: t('archivePage.errors.taskDelete'), message: tryAgain },
        };
      }
      // The translated type name is put into both the question and the failure title.
      return {
        question: {
          title: t('archivePage.singleTrash.title', { label }),
          message: t('archivePage.singleTrash.message'),
          cancel,
          confirm: t('archivePage.actions.trash'),
        },
        failure: { title: t('archivePage.errors.itemTrash', { label }), message: tryAgain },
      };
    },
    // Takes the selected items but needs only how many there are.
    restoreAll: ({ length: count }) => ({
      question: {
        title: t('archivePage.bulkRestore.title'),
        message: t('archivePage.bulkRestore.message', { count }),
        cancel,
        confirm: t('archivePage.actions.restore'),
      },
      failure: { title: t('archivePage.errors.bulkTitle'), message: t('archivePage.errors.bulkRestore') },
    }),
    // The count in the first sentence includes the tasks, and a second sentence warns about them.
    // Three items with one task give the message for 3, a space, then the warning for 1; without
    // tasks the warning is left out.
    removeAll: (items) => {
      const tasks = items.filter(({ resourceType }) => resourceType === 'task').length;
      const parts = [t('archivePage.bulkTrash.message', { count: items.length })];
      if (tasks > 0) parts.push(t('archivePage.bulkTrash.taskWarning', { count: tasks }));
      return {
        question: {
          title: t('archivePage.bulkTrash.title'),
          message: parts.join(' '),
          cancel,
          confirm: t('archivePage.actions.trash'),
        },
        failure: { title: t('archivePage.errors.bulkTitle'), message: t('archivePage.errors.bulkTrash') },
      };
    },
  };
}
