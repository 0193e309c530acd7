import { api } from '@/data/api';
import { BulkError } from '@/data/api/app-data';
import { bulkOperations } from '@/data/resource-calls';
import type { ResourceItem } from '@/data/resource-item';
import type { Selection } from '@/shell/card-list';
import { useGuardedAction } from '@/ui/feedback';
import { bulkTexts } from './texts';

/** What can be done with all selected cards in one step. */
export function useBulkActions(selection: Selection, reload: () => Promise<void>) {
  const { isBusy, isBusyNow, run } = useGuardedAction();
  const offer = (action: 'archive' | 'trash') => (items: readonly ResourceItem[]) => {
    if (items.length === 0) return;
    run({
      ...bulkTexts(items.length)[action],
      loader: action === 'trash' ? 'delete' : action,
      work: async () => {
        await api.bulkResources(bulkOperations(items, action)).catch((error) => {
          // Some of the items may have been changed in spite of the failure.
          if (error instanceof BulkError) void reload();
          throw error;
        });
        selection.clear();
        await reload();
      },
    });
  };
  return { isBusy, isBusyNow, archive: offer('archive'), trash: offer('trash') };
}
