export { ChecklistInlineDetail } from './in-task/ChecklistInlineDetail';
export { LinkedChecklistSettings } from './in-task/LinkedChecklistSettings';
export { itemDueMeta } from './item-facts/due';
export { priorityColor } from './item-facts/priority';
export { checklistItemRoute } from './item-facts/routes';
export { ChecklistItemScreen } from './item-screen/ChecklistItemScreen';
export { ChecklistsScreen } from './my-checklists/ChecklistsScreen';
export { ChecklistScreen } from './screen/ChecklistScreen';
export { hasWords, ownIdKnown } from './store/open-lists';
