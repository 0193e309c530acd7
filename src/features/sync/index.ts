export { DamageNotice } from './DamageNotice';
export { NewConflictsNotice } from './NewConflictsNotice';
export { SyncIssuesScreen } from './SyncIssuesScreen';
