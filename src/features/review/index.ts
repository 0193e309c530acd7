export { reviewCheckbox, reviewStateMeta } from './display/state-look';
export { reviewDate, reviewTimeAgo } from './display/times';
