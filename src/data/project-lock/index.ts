export {
  authenticateWithBiometrics,
  canUseBiometricPin,
  isBiometricAvailable,
  pinFromBiometrics,
  setBiometricEnabled,
} from './biometrics';
export { lockProject, removePin, setPin, unlockProjectPermanently } from './changes';
export { forgetDeviceRecord } from './device-record';
export { loadProjectLock } from './load';
export { verifyPin } from './pin-check';
export { isProjectLocked, mayNeedPin, needsPin, type ProjectLike } from './project-id';
export { isValidPin, type ProjectLockSnapshot } from './types';
export { getProjectLock, subscribeProjectLock } from './user-lock';
export {
  currentVisit,
  holdProjectUnlock,
  isProjectUnlocked,
  markProjectUnlocked,
  type Visit,
} from './visit';
export { watchProjectLock } from './watch';
