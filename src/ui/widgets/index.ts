export type { AvatarUser } from './avatar-person';
export { CardGridSkeleton } from './CardGridSkeleton';
export { EmptyState } from './EmptyState';
export { FIELD_LIMITS } from './field-limits';
export { growingField } from './growing-field';
export { hapticFeedback } from './haptic-feedback';
export { submitOnReturn } from './submit-on-return';
export { Toggle } from './Toggle';
export { UserAvatar } from './UserAvatar';
