export { ProjectLockGate } from './lock';
export { ArchiveScreen, TrashScreen } from './storage';
