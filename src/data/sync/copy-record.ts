import { now } from '@/platform/clock';
import { CONTENT_FIELDS } from '../content-fields';
import { idOf } from '../database';
import {
  type Fields,
  isLocalId,
  type Ledger,
  newKey,
  newLocalId,
  type OfflineOperation,
  onlySaved,
  type SavedItem,
} from '../offline';
import type { Reference } from '../records';
import { workspaceForCopy } from '../workspaces/own-workspace';
import { getWorkspaceState } from '../workspaces/store';
import type { SyncConflict } from './list-conflicts';

type Kind = { path: string; content: readonly string[]; name: string; unnamed: string };

const KINDS: Record<'note' | 'checklist', Kind> = {
  note: {
    path: '/api/notes',
    content: CONTENT_FIELDS.note,
    name: 'title',
    unnamed: 'Not',
  },
  checklist: {
    path: '/api/checklists',
    content: CONTENT_FIELDS.checklist,
    name: 'fileName',
    unnamed: 'Checklist',
  },
};

export const copyName = (name: string): string => `${name} (yerel kopya)`;

/** Whether the user has lost the right to change the record, or to create one where it was made. */
export const hasLostRight = ({ conflict_type }: Pick<SyncConflict, 'conflict_type'>): boolean =>
  conflict_type === 'permission_revoked' || conflict_type === 'workspace_access_revoked';

type Copied = Pick<
  SyncConflict,
  'resource_type' | 'resource_id' | 'conflict_type' | 'baseData' | 'localData'
>;

/**
 * What the person has typed into a checklist: new items, and others in new words. An item that they have only ticked,
 * moved or coloured isn't theirs.
 */
export function typedItems({ baseData, localData }: Pick<Copied, 'baseData' | 'localData'>): SavedItem[] {
  const [before, items] = [baseData, localData].map((copy) => (copy?.items ?? []) as SavedItem[]);
  const texts = new Map(before!.map((item) => [idOf(item), item.text]));
  const isReworded = (item: SavedItem) => texts.has(idOf(item)) && texts.get(idOf(item)) !== item.text;
  return items!.filter((item) => !idOf(item) || isReworded(item));
}

/** Whether a refused change can be saved as a new record: any of a note, and one of a checklist that is gone or shut. */
export const canBeCopied = (conflict: Copied): boolean => {
  const { resource_type, resource_id, conflict_type, localData } = conflict;
  if (resource_type !== 'checklist') return resource_type === 'note';
  if (isLocalId(resource_id)) return false;
  return hasLostRight(conflict)
    ? typedItems(conflict).length > 0
    : conflict_type === 'deleted_on_server' && KINDS.checklist.content.some((name) => name in localData);
};

const contentOf = (type: keyof typeof KINDS, ...copies: (Fields | null)[]): Fields =>
  Object.fromEntries(
    Object.entries(Object.assign({}, ...copies) as Fields).filter(([name]) =>
      KINDS[type].content.includes(name),
    ),
  );

/** After a lost right, what others wrote in a checklist stays with them. */
const typedContent = (conflict: SyncConflict): Fields => ({
  fileName: conflict.localData.fileName,
  items: typedItems(conflict).map(({ text, color, done }) => ({ text, color, done })),
});

/** Copies items for a new list: without ids, but with local keys. */
const asNewItems = (items: readonly SavedItem[], key: string): SavedItem[] =>
  items
    .filter(({ isArchived }) => !isArchived)
    .map((item, place) => ({ ...onlySaved(item), done: item.done, localKey: `${key} ${place}` }));

/**
 * Saves a refused change as a new record, without links and people. If it was a creation, the copy replaces
 * the record: it includes all later changes, and the old id leads to it.
 */
export function withCopy(ledger: Ledger, refused: OfflineOperation, conflict: SyncConflict): Ledger {
  const type = refused.resource_type as keyof typeof KINDS;
  const { path, name, unnamed } = KINDS[type];
  const isCreation = refused.operation_type === 'create';
  const isReplaced = (operation: OfflineOperation) =>
    operation === refused || (isCreation && operation.resource_id === refused.resource_id);
  const changes = ledger.operations.filter(isReplaced).map(({ payload }) => payload);
  const content =
    type === 'checklist' && hasLostRight(conflict)
      ? typedContent(conflict)
      : contentOf(type, conflict.baseData, ...changes);
  // If the user may no longer create anything in the workspace, or if that isn't known yet, the copy goes into their
  // personal one.
  const isUnknown = getWorkspaceState().workspaces.length === 0;
  const isShutOut =
    hasLostRight(conflict) &&
    (isCreation || isUnknown || conflict.conflict_type === 'workspace_access_revoked');
  const original = conflict.workspace_id || (conflict.baseData?.workspaceId as Reference);
  const workspaceId = isShutOut ? '' : (workspaceForCopy(original) ?? '');
  const localId = newLocalId(type);
  const key = newKey();
  const at = now();
  const copy: OfflineOperation = {
    ...refused,
    id: 0,
    workspace_id: workspaceId,
    resource_id: localId,
    operation_type: 'create',
    request_path: path,
    request_method: 'POST',
    payload: {
      ...content,
      ...(Array.isArray(content.items) ? { items: asNewItems(content.items, key) } : {}),
      // An edit made before the record was stored here knows only its own fields.
      [name]: copyName(String((name in content ? content[name] : conflict.serverData?.[name]) || unnamed)),
      ...(workspaceId ? { workspaceId } : {}),
      clientOperationId: key,
    },
    base_revision: null,
    base_data_json: null,
    client_operation_id: key,
    depends_on_resource_id: null,
    status: 'pending',
    attempt_count: 0,
    next_retry_at: 0,
    last_error: null,
    created_at: at,
    updated_at: at,
  };
  const operations = ledger.operations.map((operation) =>
    isReplaced(operation) ? { ...operation, status: 'completed' as const, updated_at: at } : operation,
  );
  const serverIds = isCreation
    ? new Map(ledger.serverIds).set(refused.resource_id, localId)
    : ledger.serverIds;
  return { operations: [...operations, copy], serverIds };
}
