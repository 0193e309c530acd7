/*
 * Turns the rows of `sync_conflicts` into conflicts that can be shown and decided. Both lists go
 * through `read`, which opens the person's queue first and hands it to `conflictOf` with each row.
 * While a conflict is undecided and its change is still in the queue, the local copy and the
 * analysis are worked out anew from there; otherwise the stored columns count.
 */
import type { SqlRow } from '@/platform/storage/database';
import { serializeDatabaseRead } from '../database';
import {
  type ConflictResolution,
  type ConflictType,
  type Fields,
  type Ledger,
  type OfflineOperation,
  openLedger,
  parseFields,
} from '../offline';
import { analyzeThreeWay } from './three-way';

/** A refused change, with the three copies of its record. */
export type SyncConflict = {
  conflict_id: string;
  operation_id: number;
  user_id: string;
  workspace_id: string;
  resource_type: OfflineOperation['resource_type'];
  resource_id: string;
  conflict_type: ConflictType;
  base_revision: string | null;
  server_revision: string | null;
  created_at: number;
  resolved_at: number | null;
  resolution_status: 'unresolved' | ConflictResolution;
  baseData: Fields | null;
  localData: Fields;
  serverData: Fields | null;
  fieldConflicts: string[];
  safeMerge: Fields | null;
};

/**
 * Text that isn't JSON gives null, as a missing value does, instead of an error that would fail
 * the whole list.
 */
function parse<T>(text: string | null): T | null {
  try {
    return text === null ? null : JSON.parse(text);
  } catch {
    return null;
  }
}

export function conflictOf(row: SqlRow, ledger: Ledger): SyncConflict {
  const {
    base_data_json,
    local_data_json,
    server_data_json,
    field_conflicts_json,
    safe_merge_json,
    ...columns
  } = row;
  const baseData = parse<Fields>(base_data_json);
  const serverData = parse<Fields>(server_data_json);
  // Until the user decides, take the change from the queue: later edits may have changed it only there.
  const refused = ledger.operations.find(({ id }) => id === row.operation_id);
  // An undecided conflict whose change has left the queue doesn't count as open: it falls back to
  // what the row has stored.
  const isOpen = refused !== undefined && row.resolution_status === 'unresolved';
  const localData = isOpen ? refused.payload : parseFields(local_data_json);
  const present = isOpen ? analyzeThreeWay(refused.resource_type, baseData, localData, serverData) : null;
  // Only these two kinds of change can be merged. For any other open one, `safeMerge` is null
  // whatever the analysis finds.
  const canMerge = refused?.operation_type === 'update' || refused?.operation_type === 'progress';
  return {
    ...(columns as Omit<
      SyncConflict,
      'baseData' | 'localData' | 'serverData' | 'fieldConflicts' | 'safeMerge'
    >),
    baseData,
    localData,
    serverData,
    fieldConflicts: present?.fieldConflicts ?? parse<string[]>(field_conflicts_json) ?? [],
    safeMerge: present ? (canMerge ? present.safeMerge : null) : parse(safe_merge_json),
  };
}

/**
 * `where` becomes part of the SQL text, so it has to be a constant condition; values go in as
 * parameters. Without a user id, the result is empty and no queue is opened.
 */
async function read(userId: string, where: string): Promise<SyncConflict[]> {
  if (!userId) return [];
  const ledger = await openLedger(userId);
  const rows = await serializeDatabaseRead((database) =>
    database.all(
      `SELECT * FROM sync_conflicts WHERE user_id = ? AND ${where}
       ORDER BY resolution_status = 'unresolved' DESC, created_at DESC`,
      [userId],
    ),
  );
  return (rows ?? []).map((row) => conflictOf(row, ledger));
}

/** A person's conflicts: the undecided ones first, then the newest. */
export const listConflicts = (userId: string): Promise<SyncConflict[]> => read(userId, 'TRUE');

/** Only the undecided ones, the newest first. The others may be many, with long texts. */
export const listOpenConflicts = (userId: string): Promise<SyncConflict[]> =>
  read(userId, "resolution_status = 'unresolved'");
