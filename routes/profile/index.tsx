export { ComingProfileScreen as default } from '@/features/coming';
