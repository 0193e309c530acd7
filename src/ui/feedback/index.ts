export { AppAlertProvider, useAppAlert, useAppToast, useIsAlertOpen } from './AppAlertProvider';
export { default as AppLoader } from './AppLoader';
export { AppLoaderProvider, useAppLoader } from './AppLoaderProvider';
export type { AlertButton, AlertKind } from './alert-rules';
export type { LoaderType } from './loader-types';
export { isTechnicalMessage } from './technical-message';
export { useFailureAlert } from './useFailureAlert';
export { type Question, useGuardedAction } from './useGuardedAction';
export { userErrorMessage } from './user-error-message';
