import { userIdOf } from '../identity';
import type { SignIn } from './sign-in';

/** Thrown in place of an answer once the caller's session has ended, so that nothing reaches the next one. */
export class SessionEnded extends Error {
  override name = 'SessionEnded';
  readonly status = 401;
  readonly code = 'SESSION_ENDED';

  constructor() {
    super('Oturum sona erdi.');
  }
}

let count = 0;

/** Lasts from one sign-in or sign-out to the next. Every call belongs to the session in which it was made. */
export class Session {
  readonly signIn: SignIn;
  /** Tells apart the sessions of one run of the app. */
  readonly number: number = ++count;
  hasEnded = false;
  readonly #ending: Promise<never>;
  #end: () => void = () => {};
  readonly #changes = new Set<Promise<unknown>>();

  constructor(signIn: SignIn) {
    this.signIn = signIn;
    this.#ending = new Promise((_, reject) => {
      this.#end = () => reject(new SessionEnded());
    });
    this.#ending.catch(() => {});
  }

  userId = async (): Promise<string> => userIdOf((await this.signIn.credentials()).user);

  /** The outcome of `work`, or a failure as soon as the session ends. */
  untilEnd<T>(work: Promise<T>): Promise<T> {
    return Promise.race([work, this.#ending]);
  }

  /** Makes `end` wait until this change was answered or has joined the queue. */
  holdOpenFor<T>(change: Promise<T>): Promise<T> {
    const settled = change.then(
      () => void this.#changes.delete(settled),
      () => void this.#changes.delete(settled),
    );
    this.#changes.add(settled);
    return change;
  }

  async end(): Promise<void> {
    this.hasEnded = true;
    this.#end();
    await Promise.all(this.#changes);
  }
}
