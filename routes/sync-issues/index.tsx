export { SyncIssuesScreen as default } from '@/features/sync';
