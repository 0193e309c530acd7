/*
 * Connects one card of a list to the share modal. The record's type decides which API call stores
 * the people and which field they are read from. A save runs through `STORE`, then `reload`, and
 * tells the modal by true or false how it went.
 */
import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Id } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { useFailureAlert } from '@/ui/feedback';
import { useWorkspaceType } from '@/ui/workspace';
import type { PersonEntry, ResourceShareModalProps } from '../props';
import { ResourceShareModal } from '../ResourceShareModal';

type Props = {
  /** The card's record; null while the sheet is closed. */
  item: ResourceItem | null;
  users: readonly PersonEntry[];
  initialTab?: ResourceShareModalProps['initialTab'];
  /** Title of the alert when the people could not be stored. */
  failureTitle: string;
  /** Refreshes the list. */
  reload: () => unknown;
  onClose: () => void;
};

/**
 * Notes keep their people in `sharedWith`, the other types in `assignees`. The pairing must match
 * the `selected` prop below, or the sheet would show one field and write another.
 */
const STORE: Record<ResourceItem['resourceType'], (id: Id, people: Id[]) => Promise<unknown>> = {
  project: (id, assignees) => api.updateProject(id, { assignees }),
  task: (id, assignees) => api.updateTask({ id, assignees }),
  note: (id, sharedWith) => api.updateNote(id, { sharedWith }),
  checklist: (id, assignees) => api.updateChecklist(id, { assignees }),
};

/** The share sheet of one card in a list. It also saves who is assigned. */
export function CardShareSheet({ item, users, initialTab, failureTitle, reload, onClose }: Props) {
  const fail = useFailureAlert();
  const workspaceType = useWorkspaceType(item);
  // This must stay below the hooks: React needs the same hooks in each render, whether or not
  // there is an item.
  if (!item) return null;
  const { resourceType, _id } = item;
  const saveAssignment = async (people: Id[]) => {
    try {
      await STORE[resourceType](_id, people);
      // Waiting here means that true is returned only once the refresh has ended too.
      await reload();
      return true;
    } catch (error) {
      fail(failureTitle, error);
      // The error ends here: the user gets the alert, the modal only the false.
      return false;
    }
  };
  return (
    <ResourceShareModal
      visible
      resourceType={resourceType}
      resourceId={_id}
      workspaceId={referenceId(item.workspaceId)}
      workspaceType={workspaceType}
      effectivePermissions={item.effectivePermissions}
      initialTab={initialTab}
      users={users}
      selected={resourceType === 'note' ? item.sharedWith : item.assignees}
      onSave={saveAssignment}
      onChanged={() => void reload()}
      onClose={onClose}
    />
  );
}
