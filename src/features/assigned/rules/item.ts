import type { AssignedItem } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Reference } from '@/data/records';
import { changedAt } from '@/data/times';

type Owner = Reference | { _id?: string; id?: string; email?: string; fullName?: string; name?: string };

/** The fields that the list reads, of all types of records. */
export type AssignedFacts = {
  _id: string;
  type: AssignedItem['type'];
  name?: string;
  title?: string;
  fileName?: string;
  status?: string;
  isDeleted?: boolean;
  resource?: { isDeleted?: boolean; status?: string };
  createdAt?: string;
  updatedAt?: string;
  workspaceId?: Reference;
  workspaceName?: string;
  workspaceType?: string;
  projectId?: Reference;
  projectName?: string;
  taskId?: Reference;
  parentId?: Reference;
  ownerUserId?: Owner;
  createdByUserId?: Owner;
  ownerId?: Owner;
  createdBy?: Owner;
  ownerEmail?: string;
  createdByEmail?: string;
  ownerName?: string;
  ownerFullName?: string;
  createdByName?: string;
  assignedByName?: string;
  richContent?: string;
  items?: { text?: string }[];
};

export const factsOf = (item: AssignedItem) => item as AssignedFacts;

export const keyOf = ({ type, _id }: { type: string; _id: string }): string => `${type}:${_id}`;

export function titleOf(item: AssignedItem): string {
  const { name, title, fileName } = factsOf(item);
  return name || title || fileName || '';
}

const GONE = ['deleted', 'trash', 'trashed'];

export function isActiveAssignment(
  record: Pick<AssignedFacts, 'isDeleted' | 'status' | 'resource'>,
): boolean {
  const { resource } = record;
  const status = record.status ?? resource?.status;
  return !(record.isDeleted ?? resource?.isDeleted) && !GONE.includes(String(status ?? '').toLowerCase());
}

export type AssignedScope = {
  workspaceId?: string;
  /** Only records without a workspace. */
  personalOnly: boolean;
};

export function isInScope(record: Pick<AssignedFacts, 'workspaceId'>, scope: AssignedScope): boolean {
  const workspaceId = referenceId(record.workspaceId);
  if (scope.personalOnly) return !workspaceId;
  return !scope.workspaceId || workspaceId === scope.workspaceId;
}

/** Joins lists, last changed first. Of two items with the same key, the one from the later list wins. */
export function mergeUnique(...lists: (readonly AssignedItem[])[]): AssignedItem[] {
  const byKey = new Map(lists.flat().map((item) => [keyOf(item), item]));
  return [...byKey.values()].sort(
    (a, b) => changedAt(factsOf(b)) - changedAt(factsOf(a)) || String(b._id).localeCompare(String(a._id)),
  );
}
