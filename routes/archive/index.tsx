export { ArchiveScreen as default } from '@/features/projects';
