export { OwnershipNotice } from './OwnershipNotice';
export { isOwnedByAnotherUser, ownerDisplayName } from './owner';
export { useNotice } from './useNotice';
