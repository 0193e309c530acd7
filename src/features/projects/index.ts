export { ProjectsScreen } from './hub';
export { ProjectLockGate } from './lock';
export { ProjectNotesScreen } from './project-list/ProjectNotesScreen';
export { ArchiveScreen, TrashScreen } from './storage';
export { useProjectRemoval } from './useProjectRemoval';
