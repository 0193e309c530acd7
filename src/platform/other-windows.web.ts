import { randomUuid } from './random-id';

/** The windows of a browser share what they store. Each holds a lock with its name until it ends. */
const PREFIX = 'vemra:window:';

export const ownWindow: string = randomUuid() ?? '';
const ownLock = PREFIX + ownWindow;
void navigator.locks?.request(ownLock, () => new Promise(() => {}));

async function openWindows(): Promise<string[]> {
  const { held = [] } = (await navigator.locks?.query()) ?? {};
  return held.flatMap(({ name }) => (name?.startsWith(PREFIX) ? [name] : []));
}

export const isOpen = async (window: string): Promise<boolean> =>
  (await openWindows()).includes(PREFIX + window);

/** Calls the listener whenever another window ends that has stored something. */
export function watchEnds(listener: () => void): void {
  const watched = new Set([ownLock]);
  const watch = async () => {
    for (const lock of await openWindows()) {
      if (watched.has(lock)) continue;
      watched.add(lock);
      void navigator.locks.request(lock, () => {}).then(listener);
    }
  };
  void watch();
  window.addEventListener('storage', () => void watch());
}
