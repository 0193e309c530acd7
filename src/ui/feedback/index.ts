export { AppAlertProvider, useAppAlert, useAppToast } from './AppAlertProvider';
export { default as AppLoader } from './AppLoader';
export { AppLoaderProvider, useAppLoader } from './AppLoaderProvider';
export type { AlertButton, AlertKind } from './alert-rules';
export type { LoaderTexts, RunBusy } from './busy-run';
export type { LoaderType } from './loader-types';
export { isTechnicalMessage } from './technical-message';
export type { ToastOptions } from './toast-control';
export { userErrorMessage } from './user-error-message';
