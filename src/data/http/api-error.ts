import { type Answer, jsonOf } from '../connection/exchange';
import { retryAfterOf } from './retry-after';

type ErrorFields = { code?: string; details?: unknown; serverData?: unknown; retryAfterSeconds?: number };

/** The server refused. */
export class ApiError extends Error {
  override name = 'ApiError';
  readonly status: number;
  readonly code: string | undefined;
  readonly details?: unknown;
  /** The server's version of the record, if the change was based on an older one. */
  readonly serverData?: unknown;
  readonly retryAfterSeconds?: number;

  constructor(
    message: string,
    status: number,
    { code, details, serverData, retryAfterSeconds }: ErrorFields = {},
  ) {
    super(message);
    this.status = status;
    this.code = code;
    if (details) this.details = details;
    if (serverData) this.serverData = serverData;
    if (retryAfterSeconds) this.retryAfterSeconds = retryAfterSeconds;
  }
}

export type RefusalBody = {
  message?: unknown;
  error?: unknown;
  code?: string;
  details?: unknown;
  serverData?: unknown;
  retryAfterSeconds?: unknown;
  retryAfter?: unknown;
};
type ErrorRecord = { message?: string; code?: string; details?: unknown };

export function apiErrorOf(answer: Answer): ApiError {
  const body = (jsonOf(answer) ?? {}) as RefusalBody;
  const error = (typeof body.error === 'object' && body.error ? body.error : {}) as ErrorRecord;
  const given = body.message || body.error;
  const message = typeof given === 'string' ? given : error.message || `HTTP ${answer.status}`;
  const details = body.details || error.details;
  return new ApiError(message, answer.status, {
    code: body.code || error.code,
    details,
    serverData: body.serverData,
    retryAfterSeconds: retryAfterOf(answer.retryAfter, { ...body, details }, message),
  });
}
