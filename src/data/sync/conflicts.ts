import { now } from '@/platform/clock';
import type { SqlConnection } from '@/platform/storage/database';
import { isSameContent } from '../is-same';
import {
  type ConflictType,
  changeLedger,
  type Fields,
  insertConflict,
  type Ledger,
  lastSettledAt,
  type OfflineOperation,
  parseFields,
  type SavedItem,
  settleConflict,
  tidyLedger,
} from '../offline';
import { withTextApart } from './long-note';
import { mergeItems } from './merge-items';
import type { SendFailure } from './send';
import { hasNewer, mergedBody, sentAgain } from './sent-again';
import { analyzeThreeWay } from './three-way';

type Failure = Pick<SendFailure, 'status' | 'code' | 'message'> & Partial<Pick<SendFailure, 'data'>>;

export function classifyConflict(
  { status, code, message }: Failure,
  operation: Pick<OfflineOperation, 'resource_type' | 'depends_on_resource_id'>,
): ConflictType {
  if (code === 'LINKED_RESOURCE_LIMIT') return 'linked_resource_limit';
  if (status === 403) {
    return /workspace/i.test(code || message) ? 'workspace_access_revoked' : 'permission_revoked';
  }
  if (status === 404) return operation.depends_on_resource_id ? 'dependency_conflict' : 'deleted_on_server';
  if (code === 'COMPLETION_REVISION_CONFLICT') return 'completion_mode_changed';
  if (operation.resource_type === 'checklist-progress') return 'checklist_progress_conflict';
  return status === 400 || status === 422 ? 'validation_conflict' : 'revision_conflict';
}

/** Turns a refused change into a conflict, which waits for the user's decision. */
export const recordConflict = (userId: string, operationId: number, error: Failure): Promise<void> =>
  changeLedger(userId, async (transaction, ledger) => {
    const refused = ledger.operations.find(({ id }) => id === operationId);
    if (!refused) return ledger;
    if (error.code === 'TOO_LONG' && refused.operation_type === 'create' && 'richContent' in refused.payload)
      return withTextApart(ledger, refused);
    const server = (error.data?.serverData ?? null) as Fields | null;
    const base = refused.base_data_json === null ? null : parseFields(refused.base_data_json);
    const { fieldConflicts, safeMerge } = analyzeThreeWay(
      refused.resource_type,
      base,
      refused.payload,
      server,
    );
    const canMerge = refused.operation_type === 'update' || refused.operation_type === 'progress';
    await insertConflict(transaction, refused, {
      type: fieldConflicts.length > 0 ? 'field_conflict' : classifyConflict(error, refused),
      serverRevision: error.data?.serverRevision,
      serverData: server,
      fieldConflicts,
      safeMerge: canMerge ? safeMerge : null,
    });
    const operations = ledger.operations.map((operation) =>
      operation === refused
        ? {
            ...operation,
            status: 'conflict' as const,
            last_error: error.message.slice(0, 500),
            updated_at: now(),
          }
        : operation,
    );
    const news = { answer: server, refused: operationId };
    const tidied = await tidyLedger(transaction, { ...ledger, operations }, news);
    const later = tidied.operations.map((operation) => withoutRefusedItems(operation, refused));
    return withMergedVersions(transaction, { ...tidied, operations: later }, operationId, error);
  });

/**
 * Takes the changes of a refused save out of the base of a later save, whose editor showed them. The server
 * never had them: a merge would take a refused new item for one that others have deleted.
 */
function withoutRefusedItems(later: OfflineOperation, refused: OfflineOperation): OfflineOperation {
  if (later.id <= refused.id || later.resource_id !== refused.resource_id || !later.payload.items)
    return later;
  const base = parseFields(later.base_data_json);
  const copies = [refused.payload, parseFields(refused.base_data_json), base];
  const [sent, before, shown] = copies.map(({ items }) => items as SavedItem[] | undefined);
  if (!sent || !before || !shown) return later;
  const items = mergeItems(sent, before, shown, 'server');
  return { ...later, base_data_json: JSON.stringify({ ...base, items }) };
}

/**
 * Merges both versions without asking, unless they contradict each other: those of a checklist, and those of any
 * record about which the user is being asked already, or has decided.
 */
async function withMergedVersions(
  transaction: SqlConnection,
  ledger: Ledger,
  operationId: number,
  { code, data = {} }: Failure,
): Promise<Ledger> {
  const refused = ledger.operations.find(({ id, status }) => id === operationId && status === 'conflict');
  if (code !== 'REVISION_CONFLICT' || refused?.operation_type !== 'update') return ledger;
  const isAsked = ledger.operations.some(
    (other) => other !== refused && other.status === 'conflict' && other.resource_id === refused.resource_id,
  );
  const isMerged = 'items' in refused.payload || isAsked || (await lastSettledAt(transaction, refused)) > 0;
  if (!isMerged || !hasNewer(refused, data.serverRevision)) return ledger;
  const server = { server_revision: String(data.serverRevision), serverData: data.serverData as Fields };
  const base = parseFields(refused.base_data_json);
  const { safeMerge } = analyzeThreeWay(refused.resource_type, base, refused.payload, server.serverData);
  if (!safeMerge) return ledger;
  const body = mergedBody(refused.payload, safeMerge);
  // A value that seems only repeated may have been set anew: the user decides whether it gives way.
  const isWhole = Object.entries(refused.payload).every(([name, value]) => isSameContent(value, body[name]));
  if (!isWhole && !('items' in body)) return ledger;
  await settleConflict(transaction, refused, 'merge');
  const merged = sentAgain(refused, server, body);
  return {
    ...ledger,
    operations: ledger.operations.map((operation) => (operation === refused ? merged : operation)),
  };
}
