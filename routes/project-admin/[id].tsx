export { ProjectAdminRoute as default } from '@/features/project-admin';
