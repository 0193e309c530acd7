/*
 * Shows the trash through the same screen as the archive, with its own texts and a button that
 * deletes everything.
 */
import { useTranslation } from '@/i18n';
import { StoredScreen } from './StoredScreen';
import { BAR, trashTexts } from './trash-texts';
import { useDeleteAll } from './useDeleteAll';
import { useStoredActions } from './useStoredActions';
import { useStoredItems } from './useStoredItems';

/** Where deleted work waits to be restored or deleted for good. */
export function TrashScreen() {
  const { t } = useTranslation();
  const texts = trashTexts(t);
  const stored = useStoredItems('trash', texts);
  // The hooks inside the element run on each render in a fixed order, so they must not be moved
  // behind a condition.
  return (
    <StoredScreen
      stored={stored}
      actions={useStoredActions(stored, texts)}
      texts={texts}
      searchLabel={BAR.search}
      barAction={{
        key: 'deleteAll',
        icon: 'trash-outline',
        label: BAR.deleteAll,
        onPress: useDeleteAll(stored),
      }}
    />
  );
}
