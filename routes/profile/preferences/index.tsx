export { PreferencesScreen as default } from '@/features/profile';
