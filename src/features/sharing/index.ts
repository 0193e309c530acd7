export { CardShareSheet } from './cards/CardShareSheet';
export { SelectionShareSheet } from './cards/SelectionShareSheet';
export type { Changes } from './people/chosen';
export type { BulkTransferItem } from './props';
export { ResourceShareModal } from './ResourceShareModal';
