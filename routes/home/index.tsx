export { ComingHomeScreen as default } from '@/features/coming';
