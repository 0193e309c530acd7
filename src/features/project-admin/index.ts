export { ProjectAdminRoute } from './ProjectAdminRoute';
