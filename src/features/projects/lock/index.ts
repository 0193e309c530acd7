export { GateLoading } from './GateLoading';
export { LockScreen } from './LockScreen';
export { ProjectLockGate } from './ProjectLockGate';
