export { ApiError } from './api-error';
export { connectLoginRedirect } from './login-redirect';
export type { RequestOptions } from './options';
export { getLastMutationAt, request } from './request';
export { chainResourceWrite, waitForPendingMutations } from './write-chains';
