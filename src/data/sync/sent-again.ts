import { now } from '@/platform/clock';
import type { Fields, OfflineOperation } from '../offline';
import type { SyncConflict } from './list-conflicts';

/**
 * A refused change as it is sent again. It keeps its place in the queue and its key: the server remembers
 * only keys of accepted changes.
 */
export function sentAgain(
  refused: OfflineOperation,
  { server_revision, serverData }: Pick<SyncConflict, 'server_revision' | 'serverData'>,
  fields: Fields,
): OfflineOperation {
  const revision = server_revision === null ? {} : { baseRevision: Number(server_revision) };
  return {
    ...refused,
    payload: { ...fields, ...revision },
    base_revision: server_revision ?? refused.base_revision,
    base_data_json: serverData ? JSON.stringify(serverData) : refused.base_data_json,
    status: 'pending',
    // An earlier, delayed send may have reached the server since, so nothing may be merged into the change.
    attempt_count: 1,
    next_retry_at: 0,
    last_error: null,
    updated_at: now(),
  };
}

/**
 * Whether others have changed the record since the refused change was made. If not, the server had another
 * reason to refuse it, and would do so again and again.
 */
export const hasNewer = ({ base_revision }: OfflineOperation, serverRevision: unknown): boolean =>
  Number(serverRevision) > Number(base_revision);

/**
 * The body of a save with merged values in all of its fields. Those that the save only repeats would
 * otherwise overwrite what others have written since.
 */
export const mergedBody = ({ id, ...fields }: Fields, merge: Fields): Fields => ({
  id,
  ...Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, name in merge ? merge[name] : value]),
  ),
});
