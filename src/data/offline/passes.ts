type SyncPasses = {
  /**
   * Sends the pending changes that are due. Resolves after the next pass: one that is running already may
   * have missed a change.
   */
  ask(): Promise<void>;
  /** Resolves when no pass is running. */
  settled(): Promise<void>;
};

let passes: SyncPasses = { ask: async () => {}, settled: async () => {} };

/** Lets `http`, `app-data` and this folder use the sync engine. They can't import it: it imports them. */
export function connectSyncPasses(engine: SyncPasses): void {
  passes = engine;
}

export const askForPass = (): Promise<void> => passes.ask();
export const passSettled = (): Promise<void> => passes.settled();
