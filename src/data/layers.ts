import { createState } from './state';

/** Returns the changed data, or the same object if nothing changes. Never mutates its argument. */
export type Change<T> = (data: T) => T;

/** Keeps the server's copy of some data apart from the changes in flight, and applies them for reading. */
export function createLayers<T>(initial: T) {
  let server = initial;
  let underWay: readonly Change<T>[] = [];
  const joined = createState({ data: initial });
  const publish = () => joined.set({ data: underWay.reduce((data, change) => change(data), server) });

  return {
    get: (): T => joined.get().data,
    /** The server's copy alone. */
    server: (): T => server,
    subscribe: joined.subscribe,

    /** Changes the server's copy. Changes in flight are still applied on top of it. */
    accept(change: Change<T>): void {
      const changed = change(server);
      if (changed === server) return;
      server = changed;
      publish();
    },

    /**
     * Shows a change while it is sent. If that fails, only this change is undone, and the caller gets the
     * error. If it succeeds, the change goes into the server's copy, followed by what `confirm` makes of the
     * answer.
     */
    async change<Answer>(
      change: Change<T>,
      send: () => Promise<Answer>,
      confirm?: (answer: Answer) => Change<T> | null,
    ): Promise<Answer> {
      // Wrapped, so that the same function can be in flight twice.
      const layer: Change<T> = (data) => change(data);
      underWay = [...underWay, layer];
      publish();
      const take = () => {
        underWay = underWay.filter((other) => other !== layer);
      };
      try {
        const answer = await send();
        take();
        const confirmed = change(server);
        server = confirm?.(answer)?.(confirmed) ?? confirmed;
        return answer;
      } catch (error) {
        take();
        throw error;
      } finally {
        publish();
      }
    },
  };
}
