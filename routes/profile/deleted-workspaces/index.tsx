export { DeletedWorkspacesScreen as default } from '@/features/workspaces';
