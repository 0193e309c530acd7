import { useEffect } from 'react';
import { warmAppDataCache } from '@/data/app-data';
import { startSyncEngine } from '@/data/sync';

/** What the whole app needs done from its start on, whatever screen it opens with. */
export function useBackgroundWork(warmConversations: () => Promise<unknown>): void {
  useEffect(() => {
    warmAppDataCache().catch(logFailure);
    warmConversations().catch(logFailure);
    return startSyncEngine();
  }, [warmConversations]);
}

const logFailure = (error: unknown) => console.error(error);
