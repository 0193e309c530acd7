import { type BulkItem, peopleOnAny } from '@/data/people/bulk-people';
import { assignToAll } from '@/data/people/shares';
import { canTransferResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { useFailureAlert } from '@/ui/feedback';
import type { BulkTransferItem, PersonEntry } from '../props';
import { ResourceShareModal } from '../ResourceShareModal';

type Props = {
  visible: boolean;
  items: readonly ResourceItem[];
  users: readonly PersonEntry[];
  failure: { title: string; message: string };
  /** Something became of the items: ends the selection and reads the list anew. */
  onDone: () => void;
  onClose: () => void;
};

/** The share sheet of the selected cards: each keeps its own people, apart from who is added or taken out. */
export function SelectionShareSheet({ visible, items, users, failure, onDone, onClose }: Props) {
  const fail = useFailureAlert();
  const saveBulkAssignments = async (chosen: Id[]) => {
    try {
      await assignToAll(items as readonly BulkItem[], chosen);
      return true;
    } catch (error) {
      fail(failure.title, error, failure.message);
      return false;
    }
  };
  const transfers = items.map((item) => ({
    resourceType: item.resourceType as BulkTransferItem['resourceType'],
    id: item._id,
    canTransfer: canTransferResource(item),
  }));
  return (
    <ResourceShareModal
      visible={visible && items.length > 0}
      users={users}
      selected={peopleOnAny(items as readonly BulkItem[])}
      bulkTransfer={{ items: transfers }}
      onSave={saveBulkAssignments}
      onChanged={onDone}
      onClose={onClose}
    />
  );
}
