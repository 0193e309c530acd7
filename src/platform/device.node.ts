import { randomUUID } from 'node:crypto';
import { DatabaseSync } from 'node:sqlite';

type AppState = 'active' | 'background' | 'inactive';
export type Network = { connected: boolean | null; reachable: boolean | null; type?: string };

/**
 * One run of the app. Once it is killed, its calls of the device stay unanswered. While a browser ends its page,
 * only small texts are still stored.
 */
type Run = { isOver: boolean; isEnding: boolean };

/**
 * The phone of a test: what it stores, and the switches a test can turn. `restart` kills the app, but not
 * what is stored. The modules that are loaded afterwards are the app's next run.
 */
function makeDevice() {
  const networkListeners = new Set<(network: Network) => void>();
  const appStateListeners = new Set<(state: AppState) => void>();
  const windowEndListeners = new Set<() => void>();
  return {
    secure: new Map<string, string>(),
    keyValues: new Map<string, string>(),
    keptFiles: new Map<string, string>(),
    databases: new Map<string, DatabaseSync>(),
    /** By which pushes reach this phone. */
    pushToken: null as string | null,
    /** False for a browser's second window. Counts from the next `restart` on. */
    hasDatabase: true,
    /** Whether another window of the browser, which has stored something under its name, is still open. */
    isWindowOpen: (_window: string): boolean => false,
    windowEndListeners,
    /** False for a browser: others who use it can read what is stored. */
    hasSecureStore: true,
    /** True for a browser: its database takes a while, but small texts are stored in no time. */
    storesTextsAtOnce: false,
    network: { connected: true, reachable: true } as Network,
    appState: 'active' as AppState,
    locales: ['en-US'],
    timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    run: { isOver: false, isEnding: false } as Run,
    randomUuid: (): string => randomUUID(),
    random: (): number => Math.random(),
    /** Awaited before each call of the device, so that a test can slow the phone down. */
    pause: null as (() => Promise<void>) | null,
    /** Called before each write of the database; true makes the write fail. */
    refusesWrite: null as (() => boolean) | null,
    /** What the running app keeps for the whole process. */
    processState: new Map<string, unknown>(),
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
    endOtherWindow() {
      this.isWindowOpen = () => false;
      for (const listener of windowEndListeners) listener();
    },
    /** A browser ends the page: what it doesn't store at once is lost. A crash isn't told. `restart` follows. */
    endPage(isTold = true) {
      this.run.isEnding = true;
      if (isTold) this.setAppState('background');
    },
    restart() {
      this.run.isOver = true;
      this.run = { isOver: false, isEnding: false };
      this.appState = 'active';
      this.processState.clear();
      networkListeners.clear();
      appStateListeners.clear();
      windowEndListeners.clear();
      // As after a crash: what had not been committed is gone.
      for (const database of this.databases.values()) if (database.isTransaction) database.exec('ROLLBACK');
    },
    /** Empties the phone for the next test, without a restart of the app. */
    erase() {
      networkListeners.clear();
      appStateListeners.clear();
      this.secure.clear();
      this.keyValues.clear();
      this.keptFiles.clear();
      this.pushToken = null;
      for (const database of this.databases.values()) {
        const tables = database.prepare("SELECT name FROM sqlite_master WHERE type = 'table'").all();
        for (const { name } of tables) database.exec(`DELETE FROM ${name}`);
      }
      this.network = { connected: true, reachable: true };
      this.appState = 'active';
      this.refusesWrite = null;
      this.hasDatabase = true;
      this.hasSecureStore = true;
      this.storesTextsAtOnce = false;
    },
  };
}

type TestDevice = ReturnType<typeof makeDevice>;

// Held on the global object, so that a restarted app (fresh modules) finds the same phone.
const holder = globalThis as typeof globalThis & { testDevice?: TestDevice };
holder.testDevice ??= makeDevice();
export const device: TestDevice = holder.testDevice;

const { run } = device;

/** The outcome of `work`. If the run that called it is over by then, the promise stays pending for ever. */
export async function whileRunning<T>(work: () => T | Promise<T>, isText = false): Promise<T> {
  const never = new Promise<never>(() => {});
  const isAtOnce = isText && device.storesTextsAtOnce;
  if (device.pause && !isAtOnce) await device.pause();
  if (run.isOver || (run.isEnding && !isAtOnce)) return never;
  try {
    const result = await work();
    return run.isOver ? await never : result;
  } catch (error) {
    if (run.isOver) await never;
    throw error;
  }
}

/** For small texts, which a browser stores at once. */
export const storingText = <T>(work: () => T): Promise<T> => whileRunning(work, true);

export const isRunning = (): boolean => !run.isOver && !run.isEnding;
