export { reviewCheckbox, reviewStateMeta } from './display/state-look';
export { reviewDate, reviewTimeAgo } from './display/times';
export { RevisionNoteModal, type RevisionNoteModalProps } from './RevisionNoteModal';
export { type ReviewAction, TaskReviewModal, type TaskReviewModalProps } from './TaskReviewModal';
