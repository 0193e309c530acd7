import { NEEDS_APPROVAL } from './copies/approval-mark';

/** Fields that describe a change, not its record. A change with only these changes nothing. */
export const METADATA_KEYS = ['id', '_id', 'baseRevision', 'clientOperationId', NEEDS_APPROVAL];
