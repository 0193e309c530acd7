export { ProjectsScreen } from './hub';
export { ProjectLockGate } from './lock';
export { ArchiveScreen, TrashScreen } from './storage';
