type SyncPasses = {
  /** Sends what waits. Settles when everything that was queued before the call has had its try. */
  ask(): Promise<void>;
  /** Settles when no pass is under way. */
  settled(): Promise<void>;
};

let passes: SyncPasses = { ask: async () => {}, settled: async () => {} };

/** The sync engine stands above the request core, which asks for its passes through here. */
export function connectSyncPasses(engine: SyncPasses): void {
  passes = engine;
}

export const askForPass = (): Promise<void> => passes.ask();
export const passSettled = (): Promise<void> => passes.settled();
