export { ChecklistInlineDetail } from './in-task/ChecklistInlineDetail';
export { LinkedChecklistSettings } from './in-task/LinkedChecklistSettings';
export { LinkedContentSkeleton } from './in-task/LinkedContentSkeleton';
export { itemDueMeta } from './item-facts/due';
export { priorityColor } from './item-facts/priority';
export { checklistItemRoute } from './item-facts/routes';
export { ChecklistItemScreen } from './item-screen/ChecklistItemScreen';
export { ChecklistScreen } from './screen/ChecklistScreen';
