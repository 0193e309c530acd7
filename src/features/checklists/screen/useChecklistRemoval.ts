import { useState } from 'react';
import { api } from '@/data/api';
import { removeCachedChecklist } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { useAppAlert, useAppLoader, useAppToast } from '@/ui/feedback';
import type { ChecklistRights } from '../rules/rights';
import type { ChecklistStore } from '../store/checklist-store';
import { forgetOrder } from '../store/stored-order';

/** Archives a checklist, or moves it to the trash. */
export function useChecklistRemoval(store: ChecklistStore, rights: ChecklistRights) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const runBusy = useAppLoader();
  const leave = useLeaveScreen();
  const [busy, setBusy] = useState<'archive' | 'delete' | null>(null);

  /** Only the owner and those who manage the workspace may do this. Anybody else gets an alert. */
  function mayManage(action: 'archive' | 'moveToTrash'): boolean {
    if (!rights.manage) {
      alert(
        t('checklistDetail.errors.unauthorized'),
        t('checklistDetail.errors.ownerOnlyAction', { action: t(`checklistDetail.lifecycle.${action}`) }),
      );
    }
    return rights.manage;
  }

  async function run(kind: 'archive' | 'delete', work: (id: string) => Promise<unknown>) {
    const { id } = store.get();
    if (!id || busy) return;
    setBusy(kind);
    try {
      await runBusy(kind, async () => {
        await store.settled();
        await work(id);
      });
      leave();
    } catch (error) {
      alert(t(`checklistDetail.errors.${kind}Failed`), error);
    }
    setBusy(null);
  }

  return {
    busy,
    archiveChecklist() {
      if (!mayManage('archive') || !rights.edit) return;
      void run('archive', async (id) => {
        store.putRecord(await api.updateChecklist(id, { status: 'completed' }));
        toast(t('checklistDetail.archived.title'), t('checklistDetail.archived.message'));
      });
    },
    askToDelete() {
      if (!mayManage('moveToTrash') || !rights.remove) return;
      const remove = () =>
        run('delete', async (id) => {
          await api.deleteChecklist(id);
          removeCachedChecklist(id);
          await forgetOrder(id);
          toast(t('checklistDetail.deleted'));
        });
      alert(t('checklistDetail.deleteChecklist.title'), t('checklistDetail.deleteChecklist.message'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('checklistDetail.actions.delete'), style: 'destructive', onPress: () => void remove() },
      ]);
    },
  };
}
