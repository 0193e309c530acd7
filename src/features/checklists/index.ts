export { itemDueMeta } from './item-facts/due';
export { priorityColor } from './item-facts/priority';
export { checklistItemRoute } from './item-facts/routes';
export { ChecklistScreen } from './screen/ChecklistScreen';
