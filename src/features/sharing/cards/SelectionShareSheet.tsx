/*
 * Opens the share modal for several cards at once. It gathers the people of the selected items for
 * display, passes only the user's changes to `assignToAll`, and lists for each item whether it may
 * be transferred.
 */
import { type BulkItem, peopleOnAny, peopleOnSome } from '@/data/people/bulk-people';
import { assignToAll } from '@/data/people/shares';
import { canTransferResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { useFailureAlert } from '@/ui/feedback';
import type { Changes } from '../people/chosen';
import type { BulkTransferItem, PersonEntry } from '../props';
import { ResourceShareModal } from '../ResourceShareModal';

type Props = {
  visible: boolean;
  items: readonly ResourceItem[];
  users: readonly PersonEntry[];
  failure: { title: string; message: string };
  /** Called after a change: ends the selection and refreshes the list. */
  onDone: () => void;
  onClose: () => void;
};

/** The share sheet of the selected cards. Each keeps its own people: only changes made here apply to all. */
export function SelectionShareSheet({ visible, items, users, failure, onDone, onClose }: Props) {
  const fail = useFailureAlert();
  // The first argument, the full list of chosen people, is ignored on purpose. Storing it on each
  // item would level out the differences between them; `changes` holds just what was altered here.
  const saveBulkAssignments = async (_: Id[], changes: Changes) => {
    try {
      await assignToAll(items as readonly BulkItem[], changes);
      return true;
    } catch (error) {
      fail(failure.title, error, failure.message);
      return false;
    }
  };
  // Transfer rights are worked out per item, so a selection may mix both kinds.
  const transfers = items.map((item) => ({
    resourceType: item.resourceType as BulkTransferItem['resourceType'],
    id: item._id,
    canTransfer: canTransferResource(item),
  }));
  // An empty selection keeps the modal hidden even while `visible` is true.
  return (
    <ResourceShareModal
      visible={visible && items.length > 0}
      users={users}
      selected={peopleOnAny(items as readonly BulkItem[])}
      onSome={peopleOnSome(items as readonly BulkItem[])}
      bulkTransfer={{ items: transfers }}
      onSave={saveBulkAssignments}
      onChanged={onDone}
      onClose={onClose}
    />
  );
}
