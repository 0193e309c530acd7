export { ProjectNotesScreen as default } from '@/features/projects';
