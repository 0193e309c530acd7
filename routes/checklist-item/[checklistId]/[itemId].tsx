export { ChecklistItemScreen as default } from '@/features/checklists';
