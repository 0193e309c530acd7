import { projectIdsOf } from '@/data/resource-item';
import { sendBulk } from '@/shell/card-list';
import { useAppAlert } from '@/ui/feedback';
import { useRequestPin } from '@/ui/project-lock';
import { deleteEverything, NOTHING_TO_DELETE } from './trash-texts';
import type { StoredItems } from './useStoredItems';

const AT_ONCE = 100;

/** Deletes all shown items for good, in batches. If one fails, those before it stay deleted. */
export function useDeleteAll({ shown, bulk, list }: StoredItems) {
  const showAlert = useAppAlert();
  const requestPin = useRequestPin();
  return () => {
    if (bulk.isBusyNow()) return;
    if (shown.length === 0) return showAlert(NOTHING_TO_DELETE.title, NOTHING_TO_DELETE.message);
    bulk.run({
      ...deleteEverything(shown.length),
      permit: () => requestPin(projectIdsOf(shown)),
      loader: 'delete',
      work: async () => {
        try {
          for (let start = 0; start < shown.length; start += AT_ONCE) {
            await sendBulk(shown.slice(start, start + AT_ONCE), 'deleteForever', list.departures);
          }
        } finally {
          await list.load();
        }
      },
    });
  };
}
