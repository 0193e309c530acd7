export type { BulkTransferItem, PersonEntry, ResourceShareModalProps } from './props';
export { ResourceShareModal } from './ResourceShareModal';
