type Event = { at: number; work: () => void };

/** Lets everything run that waits for nothing but its turn. */
const rest = () => new Promise<void>((resolve) => void setImmediate(resolve));

/** Simulated time: it stands still while anything runs, and jumps from one event to the next. */
export class Time {
  now = Date.UTC(2030, 0, 1, 8);
  /** The next one first. */
  readonly #events: Event[] = [];

  /** Calls `work` after so many milliseconds; returns a function that calls it off. */
  after(delay: number, work: () => void): () => void {
    const event = { at: this.now + Math.max(0, Math.ceil(delay)), work };
    const place = this.#events.findLastIndex(({ at }) => at <= event.at) + 1;
    this.#events.splice(place, 0, event);
    return () => {
      const index = this.#events.indexOf(event);
      if (index >= 0) this.#events.splice(index, 1);
    };
  }

  wait = (delay: number): Promise<void> => new Promise((resolve) => void this.after(delay, resolve));

  async pass(duration: number): Promise<void> {
    const end = this.now + duration;
    await rest();
    for (let next = this.#events[0]; next && next.at <= end; next = this.#events[0]) {
      this.#events.shift();
      this.now = next.at;
      next.work();
      await rest();
    }
    this.now = end;
  }
}
