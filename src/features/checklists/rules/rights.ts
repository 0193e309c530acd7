import { folded, referenceId } from '@/data/identity';
import {
  canAssignResource,
  canCompleteChecklist,
  canDeleteResource,
  canEditResource,
  canManageResourcePermissions,
  canShareResource,
  hasPermissionMetadata,
} from '@/data/permissions';
import type { AuthUser, Checklist, CompletionMode } from '@/data/records';
import { personIdOf } from './actors';
import type { ShownItem } from './item';

/** Whether completed work needs approval, and whether the viewer is one who gives it. */
export type ReviewRights = { requireApproval?: boolean; canReview?: boolean };

const isSame = (one: string | null | undefined, other: string | null | undefined) =>
  folded(one) !== '' && folded(one) === folded(other);

export function ownsChecklist(checklist: Checklist | null, user: AuthUser | null): boolean {
  if (!checklist) return false;
  return (
    !!checklist.isOwnedByMe ||
    folded(checklist.accessSource) === 'owner' ||
    isSame(referenceId(checklist.ownerUserId), personIdOf(user)) ||
    isSame(checklist.ownerEmail || checklist.createdByEmail, user?.email)
  );
}

const MANAGERS = ['workspace_owner', 'workspace_admin', 'workspaceadmin'];

export type ChecklistRights = {
  /** Changing the name, the reminder and the items, and archiving the checklist. */
  edit: boolean;
  complete: boolean;
  assign: boolean;
  /** Moving the checklist to the trash. */
  remove: boolean;
  share: boolean;
  isOwner: boolean;
  manage: boolean;
  changeMode: boolean;
  removeItem: (item: ShownItem) => boolean;
};

type Given = {
  checklist: Checklist | null;
  user: AuthUser | null;
  /** Made on this screen: everything is allowed until the record says what is. */
  isNew?: boolean;
  isSaved?: boolean;
  /** The checklist is in the trash, or is shown for reading only. */
  isReadOnly?: boolean;
};

export function checklistRights({
  checklist,
  user,
  isNew = false,
  isSaved = true,
  isReadOnly = false,
}: Given): ChecklistRights {
  const isOwner = !isSaved || ownsChecklist(checklist, user);
  const allowsAll = isNew && !hasPermissionMetadata(checklist);
  const allows = (predicate: (record: Checklist | null) => boolean) =>
    !isReadOnly && (allowsAll || predicate(checklist));
  const edit = allows(canEditResource);
  return {
    edit,
    complete: allows(canCompleteChecklist),
    assign: allows(canAssignResource),
    remove: !isReadOnly && isSaved && canDeleteResource(checklist),
    share: isSaved && allows((record) => canShareResource(record) || canManageResourcePermissions(record)),
    isOwner,
    manage: !isReadOnly && (isOwner || MANAGERS.includes(folded(checklist?.accessSource))),
    changeMode: !isReadOnly && isOwner,
    removeItem: (item) => edit && (isOwner || isSame(item.createdByEmail, user?.email)),
  };
}

/** Whether a tick hands the item in for approval instead of completing it. */
export const needsApproval = (
  item: Pick<ShownItem, 'done'>,
  mode: CompletionMode,
  review: ReviewRights | null | undefined,
): boolean => !item.done && mode === 'shared' && !!review?.requireApproval && !review.canReview;
