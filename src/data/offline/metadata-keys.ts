import { NEEDS_APPROVAL } from './copies/approval-mark';

/** What a change says of itself. With nothing else, it has nothing to say of its record. */
export const METADATA_KEYS = ['id', '_id', 'baseRevision', 'clientOperationId', NEEDS_APPROVAL];
