export { SentInvitationsScreen as default } from '@/features/workspaces';
