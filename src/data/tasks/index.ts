export { allTasks } from './all-tasks';
export { avatarColor, formatDate, initial, normalizeSearchText } from './labels';
export { type LinkedPreview, linkedPreviewsByProject } from './linked-previews';
export {
  assigneeEmail,
  isAssignedByAnotherUser,
  isResourceAssignedToUser,
  isResourceOwnedByUser,
} from './ownership';
export { isInsideVisibleProject, resourceScopeLabel } from './place';
export { reviewFieldsOf, shownFields } from './review-fields';
export { orderedTaskPreviews, type TaskPreview } from './task-previews';
export { childrenByParent, countSubtasks, sortTasks, topLevelTasks } from './task-tree';
export { SentBack, updateSeenTask } from './update-seen';
