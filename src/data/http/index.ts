export { ApiError } from './api-error';
export { getLastMutationAt } from './last-mutation';
export { connectLoginRedirect } from './login-redirect';
export type { RequestOptions } from './options';
export { inRecordTurn, nothingOnItsWay } from './record-turns';
export { request } from './request';
export { chainResourceWrite, waitForPendingMutations } from './write-chains';
