export { TrashScreen as default } from '@/features/projects';
