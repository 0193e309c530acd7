/*
 * Settles the props of the share sheet into one `ShareSetup`: what is shared, which rights the
 * user has, and what may be offered. Direct props win over `permissionConfig`, and a bulk
 * selection supplies the type only if neither names one. `withoutExport` and `hasContent` work on
 * the result and don't look at the props again.
 */
import type { Id, ResourceAction, ResourceType } from '@/data/records';
import type { BulkTransferItem, ResourceShareModalProps } from './props';

/**
 * Typed as `unknown` so that `includes` accepts a type that may be undefined, which is then not
 * found.
 */
const EXPORTED: readonly unknown[] = ['note', 'checklist', 'project', 'task'];
export const TRANSFERABLE_TYPES: readonly unknown[] = ['project', 'note', 'checklist'];

export type TabKey = 'people' | 'teams' | 'workspace' | 'export';

/** What the sheet is open for, and what may be done in it. */
export type ShareSetup = {
  type?: ResourceType;
  id?: Id;
  workspaceId?: Id;
  workspaceType?: 'personal' | 'company';
  /** The user's own rights on the resource. */
  own: ResourceAction[];
  bulk: readonly BulkTransferItem[];
  canShare: boolean;
  /** There is an `onSave`, which saves who is assigned. */
  keepsAssignment: boolean;
  canAssign: boolean;
  canExport: boolean;
  canTransfer: boolean;
  /** The user may do nothing but export. */
  isExportOnly: boolean;
  firstTab: TabKey;
};

function bulkType(items: readonly BulkTransferItem[]): ResourceType | undefined {
  // One project makes the whole selection count as projects. Otherwise the first item decides: a
  // note and a checklist give "note", and an empty selection gives undefined.
  return items.some((item) => item.resourceType === 'project') ? 'project' : items[0]?.resourceType;
}

export function shareSetup(props: ResourceShareModalProps): ShareSetup {
  const { permissionConfig: config = {}, readOnly = false, canEdit = !readOnly, initialTab } = props;
  const bulk = props.bulkTransfer?.items ?? [];
  const type = props.resourceType ?? config.resourceType ?? bulkType(bulk);
  const id = props.resourceId ?? config.resourceId;
  // An empty list counts as not given and falls back to the rights in `permissionConfig`.
  const own = props.effectivePermissions?.length
    ? props.effectivePermissions
    : (config.effectivePermissions ?? []);
  const canShare = own.includes('share');
  const keepsAssignment = props.onSave !== undefined;
  const canExport = Boolean(id) && bulk.length === 0 && EXPORTED.includes(type);
  // In a selection one item without the right blocks the transfer. The length check is needed
  // because `every` is true for an empty list.
  const canTransfer =
    TRANSFERABLE_TYPES.includes(type) &&
    (own.includes('resource.transfer') || (bulk.length > 0 && bulk.every((item) => item.canTransfer)));
  const opens = { workspace: canTransfer, export: canExport };
  // Without an id there are no rights to look up, so `canAssign` follows `canEdit` alone. With
  // one, a note needs "share" and the other types need "assign".
  return {
    type,
    id,
    workspaceId: props.workspaceId ?? config.workspaceId,
    workspaceType: props.workspaceType ?? config.workspaceType,
    own,
    bulk,
    canShare,
    keepsAssignment,
    canAssign: canEdit && (!id || own.includes(type === 'note' ? 'share' : 'assign')),
    canExport,
    canTransfer,
    isExportOnly: !canShare && !keepsAssignment && canExport,
    firstTab:
      (initialTab === 'workspace' || initialTab === 'export') && opens[initialTab] ? initialTab : 'people',
  };
}

export const withoutExport = (setup: ShareSetup): ShareSetup => ({
  ...setup,
  canExport: false,
  isExportOnly: false,
  firstTab: setup.firstTab === 'export' ? 'people' : setup.firstTab,
});

/** Without any of these there is nothing to show. */
export const hasContent = ({ canShare, keepsAssignment, isExportOnly }: ShareSetup): boolean =>
  canShare || keepsAssignment || isExportOnly;
