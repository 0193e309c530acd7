export type { ReviewAction } from '@/data/api';
export { QuickReplies } from './change-request/QuickReplies';
export { ReviewNoteField } from './change-request/ReviewNoteField';
export { RevisionItemsPicker } from './change-request/RevisionItemsPicker';
export type { RevisionItemRef } from './change-request/revision-items';
export { reviewCheckbox, reviewStateMeta } from './display/state-look';
export { blockedSince, reviewDate, reviewTimeAgo } from './display/times';
export { RevisionNoteModal } from './RevisionNoteModal';
export { TaskReviewModal, type TaskReviewModalProps } from './TaskReviewModal';
