// What the simulated people use of the app. It is bundled for their phones: Node.js can't run it directly.
export { api } from '@/data/api';
export {
  hydrateAppDataCache,
  refreshAppData,
  subscribeAppDataCache,
  upsertCachedEntity,
} from '@/data/app-data';
export { connectLoginRedirect } from '@/data/http';
export { ledgerOf, refusedVersion } from '@/data/offline';
export { getToken, getUser } from '@/data/session';
export { enterSession } from '@/data/sign-in/sign-in';
export { endRefusedSignIn, signOut } from '@/data/sign-in/sign-out';
export { startStartupPrefetch } from '@/data/sign-in/startup-prefetch';
export { listConflicts, listOperations, resolveConflict, runSyncEngine, startSyncEngine } from '@/data/sync';
export { choicesFor } from '@/features/sync/choices';
export { device } from '@/platform/device.node';
