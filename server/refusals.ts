/**
 * Defines the error by which a call is refused, and short makers for the usual cases. A `Refusal`
 * carries the HTTP status, a code, a message and optional further keys, and `body` joins all but
 * the status into one object. The makers only return the error, so the caller has to throw it.
 */
export type RefusalStatus = 400 | 401 | 403 | 404 | 409 | 413 | 422 | 429;

/** An error answer. The app shows its message to the person unchanged. */
export class Refusal extends Error {
  readonly status: RefusalStatus;
  readonly code: string;
  readonly extra: Record<string, unknown>;
  /** What the call stored is kept, not rolled back: the count of wrong tries, for example. */
  readonly keepsChanges: boolean;

  constructor(
    status: RefusalStatus,
    code: string,
    message: string,
    extra: Record<string, unknown> = {},
    keepsChanges = false,
  ) {
    super(message);
    this.status = status;
    this.code = code;
    this.extra = extra;
    this.keepsChanges = keepsChanges;
  }

  get body() {
    // `extra` is spread last, so a `message` or `code` in it would replace the regular one.
    return { message: this.message, code: this.code, ...this.extra };
  }
}

export const unreadable = (message: string) => new Refusal(400, 'VALIDATION_FAILED', message);
/**
 * The default code is the same as in `unreadable`; the status, 422 instead of 400, tells the two
 * apart.
 */
export const againstRule = (message: string, code = 'VALIDATION_FAILED') => new Refusal(422, code, message);
export const signedOut = () => new Refusal(401, 'UNAUTHORIZED', 'Please sign in again.');
export const forbidden = (message = 'You do not have the right to do this.') =>
  new Refusal(403, 'PERMISSION_DENIED', message);
export const gone = (what = 'record') =>
  new Refusal(404, 'NOT_FOUND', `This ${what} does not exist any more.`);
export const conflict = (code: string, message: string, extra?: Record<string, unknown>) =>
  new Refusal(409, code, message, extra);

export const tooLarge = () => new Refusal(413, 'VALIDATION_FAILED', 'This is too large to be sent.');

export function tooManyTries(seconds: number) {
  // Rounded up, so that nobody is told to come back too early: 60 seconds become "a minute", 61
  // become "2 minutes". The exact number goes along as `retryAfterSeconds`.
  const minutes = Math.ceil(seconds / 60);
  const time = minutes === 1 ? 'a minute' : `${minutes} minutes`;
  const message = `Too many wrong tries. Please try again in ${time}.`;
  return new Refusal(429, 'RATE_LIMITED', message, { retryAfterSeconds: seconds });
}
