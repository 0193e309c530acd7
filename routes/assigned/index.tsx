export { AssignedScreen as default } from '@/features/tasks';
