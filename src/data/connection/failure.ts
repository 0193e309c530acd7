type Failure = { status?: unknown; code?: unknown } | null | undefined;

/** The status with which the server refused; 0 when it gave none. */
export const statusOf = (failure: unknown): number => Number((failure as Failure)?.status) || 0;

/** The error code of a failure; "" when it has none. */
export const codeOf = (failure: unknown): string => String((failure as Failure)?.code ?? '');
