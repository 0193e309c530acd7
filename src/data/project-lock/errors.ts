import { statusOf } from '../connection/failure';
/** A failure that the device itself found, with the code by which it is put into words. */
export class ProjectLockError extends Error {
  override name = 'ProjectLockError';
  readonly code: string;
  readonly retryAfterSeconds?: number;

  constructor(message: string, code: string = message, retryAfterSeconds?: number) {
    super(message);
    this.code = code;
    if (retryAfterSeconds) this.retryAfterSeconds = retryAfterSeconds;
  }
}

export const wrongPin = () => new ProjectLockError('PIN_INVALID');

/** Without a status nobody knows what the server thinks. */
export const wasAnswered = (error: unknown): boolean => statusOf(error) > 0;
