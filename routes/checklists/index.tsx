export { ChecklistsScreen as default } from '@/features/checklists';
