import type { Change, ProjectData } from './changes';

/** The server's copy of the data, with the changes that are still under way laid over it when read. */
export function createLayers(onChange: () => void) {
  let server: ProjectData = { tasks: [], project: null };
  let underWay: readonly Change[] = [];
  let joined: ProjectData | null = server;

  function publish() {
    joined = null;
    onChange();
  }

  function accept(change: Change) {
    const changed = change(server);
    if (changed === server) return;
    server = changed;
    publish();
  }

  return {
    read: (): ProjectData => {
      joined ??= underWay.reduce((data, change) => change(data), server);
      return joined;
    },

    accept,

    /** Shows a change while it is sent. A failure takes it back; nothing else is touched by that. */
    async change<T>(lay: Change, send: () => Promise<T>, confirm?: (answer: T) => Change | null): Promise<T> {
      // A wrapper of its own, so that the same change under way twice counts twice.
      const layer: Change = (data) => lay(data);
      underWay = [...underWay, layer];
      publish();
      const take = () => {
        underWay = underWay.filter((other) => other !== layer);
      };
      try {
        const answer = await send();
        take();
        const confirmed = lay(server);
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
