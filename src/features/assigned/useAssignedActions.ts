import { type Href, useRouter } from 'expo-router';
import { type AssignedItem, api } from '@/data/api';
import type { ResourceType } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { titleOf } from './rules/item';

const ROUTES = {
  task: (id) => ({ pathname: '/task-detail/[taskId]', params: { taskId: id } }),
  project: (id) => ({ pathname: '/tasks/[id]', params: { id } }),
  note: (id) => ({ pathname: '/blank-note', params: { id } }),
  checklist: (id) => ({ pathname: '/checklist', params: { id } }),
} satisfies Record<ResourceType, (id: string) => Href>;

const TRASH = { note: api.deleteNote, checklist: api.deleteChecklist, project: api.deleteProject };

/** The actions of a card. `onDeleted` is called when an item has gone to the trash. */
export function useAssignedActions(onDeleted: (item: AssignedItem) => void) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const router = useRouter();

  async function moveToTrash(item: AssignedItem) {
    // Tasks have no trash, so their cards don't offer this.
    if (item.type === 'task') return;
    try {
      await TRASH[item.type](item._id);
      onDeleted(item);
    } catch (error) {
      showAlert(t('assignedPage.errors.deleteFailed'), error);
    }
  }

  return {
    openAssignedItem: ({ type, id }: { type: ResourceType; id: string }) =>
      router.push(ROUTES[type](String(id))),
    askToDelete: (item: AssignedItem) =>
      showAlert(titleOf(item), t('assignedPage.delete.message'), [
        { text: t('common.cancel'), style: 'cancel' },
        {
          text: t('assignedPage.delete.confirm'),
          style: 'destructive',
          onPress: () => moveToTrash(item),
        },
      ]),
  };
}
