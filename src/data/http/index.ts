export { ApiError } from './api-error';
export { getLastMutationAt } from './last-mutation';
export { untilLeft } from './leaving';
export { connectLoginRedirect } from './login-redirect';
export { answerName } from './named-answers';
export type { RequestOptions, Saving } from './options';
export { watchPurges } from './outcome';
export { chainResourceWrite, request } from './request';
export { inTurn, isChanging, trackInFlight, untilIdle, waitForPendingMutations } from './turns';
