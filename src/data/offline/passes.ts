type SyncPasses = {
  /** Sends the pending changes. Settles when all that were queued before the call have had a try. */
  ask(): Promise<void>;
  /** Settles when no pass is running. */
  settled(): Promise<void>;
};

let passes: SyncPasses = { ask: async () => {}, settled: async () => {} };

/** Lets `http` and this folder start passes: they can't import the sync engine, which imports them. */
export function connectSyncPasses(engine: SyncPasses): void {
  passes = engine;
}

export const askForPass = (): Promise<void> => passes.ask();
export const passSettled = (): Promise<void> => passes.settled();
