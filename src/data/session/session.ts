import { userIdOf } from '../identity';
import type { SignIn } from './sign-in';

/** A call of a session that has ended gets no answer: it must not land in the next one. */
export class SessionEnded extends Error {
  override name = 'SessionEnded';
  readonly status = 401;
  readonly code = 'SESSION_ENDED';

  constructor() {
    super('Oturum sona erdi.');
  }
}

let count = 0;

/** The time between two changes of who uses the app. Every call belongs to the one it was made in. */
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

  /** Keeps the end of the session waiting until this change has found its place. */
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
