export { ChecklistActivityModal } from './checklist/ChecklistActivityModal';
export { ActivityModal } from './feed/ActivityModal';
