type Event = { at: number; work: () => void };

/** Lets all work run that doesn't wait for time to pass. */
const rest = () => new Promise<void>((resolve) => void setImmediate(resolve));

/** Simulated time: it stands still while anything runs, and jumps from one event to the next. */
export class Time {
  now = Date.UTC(2030, 0, 1, 8);
  /** Sorted by time. */
  readonly #events: Event[] = [];

  /** Calls `work` after `delay` milliseconds. Returns a function that cancels it. */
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
