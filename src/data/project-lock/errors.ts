import { statusOf } from '../connection/failure';
/** An error found by the device itself. Its `code` selects the text that the user sees. */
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

/** Without a status, there was no answer, and nobody knows what the server did. */
export const wasAnswered = (error: unknown): boolean => statusOf(error) > 0;
