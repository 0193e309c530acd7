import type { Id, ResourceType } from '../../records';

export type OperationResource = ResourceType | 'checklist-progress';
export type Fields = Record<string, unknown>;

/** `failed` waits until the person asks for another try, `conflict` until they have decided. */
export type OperationStatus = 'pending' | 'syncing' | 'completed' | 'failed' | 'conflict';

/** One queued change: a row of the operation table, with its body parsed. */
export type OfflineOperation = {
  /** Changes are sent in this order. */
  id: number;
  user_id: string;
  workspace_id: string;
  resource_type: OperationResource;
  resource_id: Id;
  operation_type: string;
  request_path: string;
  request_method: string;
  payload: Fields;
  base_revision: string | null;
  client_operation_id: string;
  depends_on_resource_id: string | null;
  status: OperationStatus;
  /** Above 0, the server may know the change already, so nothing may be merged into it any more. */
  attempt_count: number;
  next_retry_at: number;
  last_error: string | null;
  created_at: number;
  updated_at: number;
  base_data_json: string | null;
};

/** What a change does to which record. */
export type Classification = {
  resourceType: OperationResource;
  resourceId: Id;
  operationType: string;
};

/** A change of another window of the browser as one of this window: copies show it, and later changes build on it. */
export function asOwn(operation: OfflineOperation): OfflineOperation {
  const { window, ...payload } = operation.payload;
  return { ...operation, payload };
}

export const isWaiting = ({ status }: OfflineOperation): boolean =>
  status === 'pending' || status === 'syncing';

export const isNewTask = ({ resource_type, operation_type }: OfflineOperation): boolean =>
  resource_type === 'task' && operation_type === 'create';

/** How often the wait between two tries is doubled at most. */
export const MOST_DOUBLINGS = 8;
export const FIRST_WAIT_MS = 2000;
export const JITTER = 0.15;
const LONGEST_WAIT_MS = FIRST_WAIT_MS * 2 ** MOST_DOUBLINGS * (1 + JITTER);

/** Whether a change's wait is over. An impossibly long one counts as over: the clock was set back. */
export const isDue = ({ next_retry_at }: OfflineOperation, at: number): boolean =>
  next_retry_at <= at || next_retry_at - at > LONGEST_WAIT_MS;
