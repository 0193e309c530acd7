export { ProjectsScreen } from './hub';
export { ProjectLockGate } from './lock';
