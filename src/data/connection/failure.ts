import { isOffline } from './connectivity';
import { NoAnswer } from './exchange';

type Failure = { status?: unknown; code?: unknown } | null | undefined;

/** The status with which the server refused; 0 when it gave none. */
export const statusOf = (failure: unknown): number => Number((failure as Failure)?.status) || 0;

/** The error code of a failure; "" when it has none. */
export const codeOf = (failure: unknown): string => String((failure as Failure)?.code ?? '');

/** Whether the same request may succeed later: nobody answered, or the server itself had failed. */
export const mayPass = (failure: unknown): boolean => failure instanceof NoAnswer || statusOf(failure) >= 500;

/** Whether a request failed because the server couldn't be reached, and not because it refused. */
export const hadNoConnection = (failure: unknown): boolean => isOffline() || failure instanceof NoAnswer;
