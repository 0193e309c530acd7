export { ChecklistScreen as default } from '@/features/checklists';
