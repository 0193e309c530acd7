// What simulated phones use of the app. `world/run-app.ts` bundles it, since Node.js can't run it directly.
export { api } from '@/data/api';
export { hydrateAppDataCache, refreshAppData, subscribeAppDataCache } from '@/data/app-data';
export { connectLoginRedirect } from '@/data/http';
export { ledgerOf } from '@/data/offline';
export { canEditResource } from '@/data/permissions';
export { getToken, getUser } from '@/data/session';
export { enterSession } from '@/data/sign-in/sign-in';
export { endRefusedSignIn, signOut } from '@/data/sign-in/sign-out';
export { startStartupPrefetch } from '@/data/sign-in/startup-prefetch';
export { listConflicts, listOperations, resolveConflict, runSyncEngine, startSyncEngine } from '@/data/sync';
export { createUnsent, prepareUnsent } from '@/data/unsent';
export { checklistStore, showList } from '@/features/checklists/store/open-lists';
export { ON_SCREEN } from '@/features/checklists/store/views';
export { noteStore, showNote } from '@/features/notes/store/open-notes';
export { choicesFor } from '@/features/sync/choices';
export { watchAppState } from '@/platform/app-state';
export { device } from '@/platform/device.node';
export { ownWindow } from '@/platform/other-windows';
