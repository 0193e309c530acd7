export { ForgotLink } from './ForgotLink';
export { LockBadge } from './LockBadge';
export { PinPad, type PinPadProps } from './PinPad';
export { PinPromptModal } from './PinPromptModal';
export { PinSetupModal } from './PinSetupModal';
export { biometricIconName, PIN_LENGTH } from './pin';
export { pinErrorMessage } from './pin-error-message';
export type { PinSetupMode } from './pin-setup';
export { useProjectLock } from './useProjectLock';
