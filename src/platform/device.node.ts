import { DatabaseSync } from 'node:sqlite';

type AppState = 'active' | 'background' | 'inactive';
export type Network = { connected: boolean | null; reachable: boolean | null };

/**
 * The phone of a test: what it stores, and the switches a test can turn.
 * Storage outlives the app; `restart` drops only what a killed app forgets.
 */
function makeDevice() {
  const networkListeners = new Set<(network: Network) => void>();
  const appStateListeners = new Set<(state: AppState) => void>();
  return {
    secure: new Map<string, string>(),
    keyValues: new Map<string, string>(),
    databases: new Map<string, DatabaseSync>(),
    network: { connected: true, reachable: true } as Network,
    appState: 'active' as AppState,
    locales: ['en-US'],
    timeZone: 'UTC',
    /** Answers the app's requests; a test usually points it at the local server. */
    fetch: (async () => {
      throw new TypeError('Network request failed');
    }) as (url: string, init: RequestInit) => Promise<Response>,
    networkListeners,
    appStateListeners,
    openDatabase(name: string): DatabaseSync {
      const open = this.databases.get(name) ?? new DatabaseSync(':memory:');
      this.databases.set(name, open);
      return open;
    },
    setNetwork(network: Network) {
      this.network = network;
      for (const listener of networkListeners) listener(network);
    },
    setAppState(state: AppState) {
      this.appState = state;
      for (const listener of appStateListeners) listener(state);
    },
    restart() {
      networkListeners.clear();
      appStateListeners.clear();
    },
    erase() {
      this.restart();
      this.secure.clear();
      this.keyValues.clear();
      for (const database of this.databases.values()) database.close();
      this.databases.clear();
      this.network = { connected: true, reachable: true };
      this.appState = 'active';
    },
  };
}

type TestDevice = ReturnType<typeof makeDevice>;

// Held on the global object, so that a restarted app (fresh modules) finds the same phone.
const holder = globalThis as typeof globalThis & { testDevice?: TestDevice };
holder.testDevice ??= makeDevice();
export const device: TestDevice = holder.testDevice;
