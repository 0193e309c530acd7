import { NEEDS_APPROVAL } from './copies/approval-mark';

/** Fields that describe a change, not its record. A change that has only these fields does nothing. */
export const METADATA_KEYS = ['id', '_id', 'baseRevision', 'clientOperationId', 'window', NEEDS_APPROVAL];
