export { ProjectLockGate } from './lock';
