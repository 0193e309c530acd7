import type { Time } from './time.ts';

/** The timers of a phone's app. Those that come due while it sleeps run when it wakes up, as on Android. */
export class Timers {
  #isAsleep = false;
  readonly #late = new Set<() => void>();
  readonly #time: Time;

  constructor(time: Time) {
    this.#time = time;
  }

  /** Calls `work` after `delay` milliseconds. Returns a function that cancels it. */
  after(delay: number, work: () => void): () => void {
    const ring = () => {
      if (this.#isAsleep) this.#late.add(ring);
      else work();
    };
    const stop = this.#time.after(delay, ring);
    return () => {
      stop();
      this.#late.delete(ring);
    };
  }

  setAsleep(isAsleep: boolean): void {
    this.#isAsleep = isAsleep;
    if (!isAsleep) this.#time.after(0, () => this.#catchUp());
  }

  #catchUp(): void {
    if (this.#isAsleep) return;
    for (const ring of this.#late) {
      this.#late.delete(ring);
      ring();
    }
  }
}
