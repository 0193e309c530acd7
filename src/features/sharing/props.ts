import type { Person, ResourceAction, ResourceType } from '@/data/records';

/** A person as the opener of the sheet knows them: an id, an e-mail address, or a record. */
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
  /** Called after changes that reached the server. */
  onChanged?: (change?: unknown) => void;
};

export type ResourceShareModalProps = SharedResource & {
  visible?: boolean;
  /** The people whom the opener knows by name. */
  users?: readonly PersonEntry[];
  /** Who is assigned now; for a selection, whoever is assigned to any of it. */
  selected?: readonly PersonEntry[];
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
  /** Stores who is assigned. False means that this failed, and that the opener has said so. */
  onSave?: (ids: string[], options: { removedInheritedIds: string[] }) => unknown | Promise<unknown>;
  bulkTransfer?: { items: BulkTransferItem[] };
  title?: string;
};
