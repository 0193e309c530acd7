import { now } from '@/platform/clock';
import type { Fields, OfflineOperation } from '../offline';
import type { SyncConflict } from './list-conflicts';

/** The change keeps its place and its key: a refusal is not remembered, so it is handled afresh. */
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
    // A send that was held up on its way may have come through since: this key can take in nothing more.
    attempt_count: 1,
    next_retry_at: 0,
    last_error: null,
    updated_at: now(),
  };
}

/**
 * Whether others have changed the record since the refused change was made. A server that refuses for another
 * reason would be asked without end.
 */
export const hasNewer = ({ base_revision }: OfflineOperation, serverRevision: unknown): boolean =>
  Number(serverRevision) > Number(base_revision);

/** A save may repeat what it didn't change: there, what others have written since must stay. */
export const mergedBody = ({ id, ...fields }: Fields, merge: Fields): Fields => ({
  id,
  ...Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, name in merge ? merge[name] : value]),
  ),
});
