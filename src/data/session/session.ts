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
  /** Each stops one wait of `untilEnd`. */
  readonly #stops = new Set<() => void>();
  readonly #changes = new Set<Promise<unknown>>();

  constructor(signIn: SignIn) {
    this.signIn = signIn;
  }

  userId = async (): Promise<string> => userIdOf((await this.signIn.credentials()).user);

  /** The outcome of `work`, or a failure as soon as the session ends. */
  async untilEnd<T>(work: Promise<T>): Promise<T> {
    let stop = () => {};
    // Each wait has a promise of its own: one for the whole session would keep every outcome in memory.
    const ended = new Promise<never>((_, reject) => {
      stop = () => reject(new SessionEnded());
      if (this.hasEnded) stop();
      else this.#stops.add(stop);
    });
    try {
      return await Promise.race([work, ended]);
    } finally {
      this.#stops.delete(stop);
    }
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
    for (const stop of this.#stops) stop();
    await Promise.all(this.#changes);
  }
}
