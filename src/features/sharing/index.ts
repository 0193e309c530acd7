export {
  type BulkTransferItem,
  type PersonEntry,
  ResourceShareModal,
  type ResourceShareModalProps,
} from './ResourceShareModal';
