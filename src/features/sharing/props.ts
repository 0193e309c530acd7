import type { Person, ResourceAction, ResourceType } from '@/data/records';
import type { Changes } from './people/chosen';

/** A person, given as an id, an e-mail address, or a record. */
export type PersonEntry = string | (Partial<Omit<Person, 'userId'>> & { userId?: unknown; user?: unknown });

export type BulkTransferItem = {
  resourceType: Exclude<ResourceType, 'task'>;
  id: string;
  /** The "resource.transfer" right of the item. */
  canTransfer: boolean;
};

type SharedResource = {
  resourceType?: ResourceType;
  /** Absent for a selection, and for an item that isn't saved yet. */
  resourceId?: string;
  workspaceId?: string;
  workspaceType?: 'personal' | 'company';
  effectivePermissions?: ResourceAction[];
  /** Called when the server's data may have changed, so that the screen behind the sheet can refresh. */
  onChanged?: (change?: unknown) => void;
};

export type ResourceShareModalProps = SharedResource & {
  visible?: boolean;
  /** People with their names: `selected` and `inherited` may hold only ids. */
  users?: readonly PersonEntry[];
  /** Who is assigned now; for a selection, whoever is assigned to any of it. */
  selected?: readonly PersonEntry[];
  /** Of `selected`, whoever is assigned to only some of a selection. */
  onSome?: readonly string[];
  /** Who has access to the resource through its project. */
  inherited?: readonly PersonEntry[];
  currentUser?: Person;
  canEdit?: boolean;
  readOnly?: boolean;
  allowInheritedRemoval?: boolean;
  /** Defaults for the props of the same names. */
  permissionConfig?: SharedResource;
  initialTab?: 'people' | 'workspace' | 'export';
  onClose?: () => void;
  /**
   * Saves who is assigned: the whole list, or for a selection who was added to all of it and removed from all. Returns
   * false if that failed and the user has been told.
   */
  onSave?: (
    ids: string[],
    changes: Changes & { removedInheritedIds: string[] },
  ) => unknown | Promise<unknown>;
  bulkTransfer?: { items: BulkTransferItem[] };
  title?: string;
};
