export { AssignedScreen as default } from '@/features/assigned';
