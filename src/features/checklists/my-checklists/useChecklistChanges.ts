/*
 * Connects the checklist calls to the shared handling of changes in a scope. A card's action first
 * asks for confirmation, and only then does `leave` take the checklist out of the list while the
 * call runs. The scope decides which call is meant, so callers just say restore or remove.
 */
import type { Checklist } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { useTranslation } from '@/i18n';
import { useScopeChanges } from '@/shell/card-list';
import type { ChecklistList } from './useChecklistList';

const { checklist: CALLS } = RESOURCE_CALLS;

/** The actions of the cards and of the selection. */
export function useChecklistChanges(list: ChecklistList) {
  const { t } = useTranslation();
  const { ask, leave, bulk } = useScopeChanges({
    type: 'checklist',
    texts: 'checklists',
    list,
    // The list is loaded again only after a change that succeeded.
    onSettled: (isDone) => isDone && list.load(),
  });

  // `step` picks the texts and `change` the call, so both have to describe the same action. The
  // bulk texts serve a single checklist with a count of 1.
  const askFor = (
    step: 'restore' | 'trash' | 'deleteForever',
    checklist: Checklist,
    change: (id: string) => Promise<unknown>,
  ) =>
    ask(
      {
        title: t(`checklists.bulk.${step}Title`),
        message: t(`checklists.bulk.${step}Message`, { count: 1 }),
        confirm: step === 'trash' ? 'moveToTrash' : step,
      },
      () => void leave([checklist], () => change(checklist._id)),
    );

  return {
    bulk,
    // Outside the trash, restoring means bringing a checklist back from the archive.
    restore: (checklist: Checklist) =>
      askFor('restore', checklist, list.scope === 'trash' ? CALLS.restore : CALLS.unarchive),
    // The first removal moves a checklist to the trash; removing it there deletes it for good.
    remove: (checklist: Checklist) =>
      list.scope === 'trash'
        ? askFor('deleteForever', checklist, CALLS.deleteForever)
        : askFor('trash', checklist, CALLS.trash),
  };
}
