export { NewConflictsNotice } from './NewConflictsNotice';
export { SyncIssuesScreen } from './SyncIssuesScreen';
