import { createState } from './state';

/** Gives the data as it is after the change, and the same object when nothing changes. Writes into nothing. */
export type Change<T> = (data: T) => T;

/** The server's copy of some data, with the changes that are still under way laid over it when read. */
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

    /** Writes into the server's copy what is known to hold. Changes under way stay above it. */
    accept(change: Change<T>): void {
      const changed = change(server);
      if (changed === server) return;
      server = changed;
      publish();
    },

    /**
     * Shows a change while it is sent. A failure takes it back, and nothing else with it; the caller hears
     * of it. Once sent, the change is in the server's copy, and over it what `confirm` makes of the answer.
     */
    async change<Answer>(
      change: Change<T>,
      send: () => Promise<Answer>,
      confirm?: (answer: Answer) => Change<T> | null,
    ): Promise<Answer> {
      // A wrapper of its own, so that the same change under way twice counts twice.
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
