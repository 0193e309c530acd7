import {
  type AppData,
  hydrateAppDataCache,
  isCacheFresh,
  refreshAppData,
  subscribeAppDataCache,
} from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { isOffline } from '@/data/connection/connectivity';
import { NoAnswer, noConnection } from '@/data/connection/exchange';
import { isWithin } from '@/data/freshness';
import { getProjectLock, loadProjectLock } from '@/data/project-lock';
import {
  cacheChecklists,
  cacheNotes,
  cacheProjects,
  cacheProjectTasks,
  mergeRecentNoteCreations,
  subscribeRecentNoteCreations,
} from '@/data/resource-caches';
import { createState } from '@/data/state';
import { hubFilter } from '../rules/scope';

const JUST_READ_MS = 10_000;

export type HubData = { data: AppData | null; isLoading: boolean };

/** The data of one workspace, or of all of them, kept up to date while the screen is open. */
export function createHubData(workspaceId: string) {
  const filter = hubFilter(workspaceId);
  const scopeKey = scopeKeyOf(filter);
  const state = createState<HubData>({ data: null, isLoading: true });
  const loads = onlyLatest();

  const show = (data: AppData) =>
    state.set({ data: { ...data, notes: mergeRecentNoteCreations(data.notes, workspaceId) } });

  function watch(): () => void {
    const stopData = subscribeAppDataCache((data, its) => scopeKeyOf(its) === scopeKey && show(data));
    const stopNotes = subscribeRecentNoteCreations(() => {
      const { data } = state.get();
      if (data) show(data);
    });
    return () => {
      stopData();
      stopNotes();
    };
  }

  /**
   * Whether to ask the server in spite of a fresh cache. For a single workspace the cache is enough; for all
   * of them only if it came from the server a few seconds ago.
   */
  const mustAsk = (stored: AppData | null) =>
    !workspaceId && isCacheFresh(stored?._validatedAt?.app) && !wasJustRead(stored);

  /**
   * Throws only what the user must be told: while cards are shown, a missing connection is no error. A quiet read
   * counts as loading only if nothing was read yet: an empty page stays as it is meanwhile.
   */
  async function load({ isForced = true, isQuiet = false } = {}): Promise<void> {
    const isWanted = loads.begin();
    if (!isQuiet || !state.get().data) state.set({ isLoading: true });
    // The contents of projects stay hidden until it is known which projects are locked.
    if (!getProjectLock().loaded) void loadProjectLock();
    try {
      const stored = await hydrateAppDataCache(filter, { allowStale: true });
      if (stored && !state.get().data) show(stored);
      const ask = () => refreshAppData({ filter, force: isForced || mustAsk(stored), priority: 'high' });
      // `resetAppDataCache` may cancel a read, for instance just after the app has started: then ask again.
      const data = (await ask()) ?? (isOffline() ? null : await ask());
      if (data) shareRecords(data);
      if (data && !state.get().data) show(data);
      if (!state.get().data) throw noConnection();
    } catch (error) {
      const isHarmless = !isWanted() || (error instanceof NoAnswer && state.get().data !== null);
      if (!isHarmless) throw error;
    } finally {
      if (isWanted()) state.set({ isLoading: false });
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    watch,
    load,
    /** To be called when the user leaves the screen: if a load in flight fails, no alert shows then. */
    leave: () => {
      loads.drop();
      state.set({ isLoading: false });
    },
  };
}

const wasJustRead = (data: AppData | null): boolean => isWithin(JUST_READ_MS, data?._syncedAt ?? 0);

/** Fills the caches with which the screens of single records open. */
function shareRecords(data: AppData): void {
  cacheProjects([...data.projects, ...data.archivedProjects, ...data.trashProjects]);
  cacheNotes([...data.notes, ...data.archivedNotes, ...data.trashNotes]);
  cacheChecklists([...data.checklists, ...data.archivedChecklists, ...data.trashChecklists]);
  for (const [projectId, tasks] of Object.entries(data.tasksByProject)) cacheProjectTasks(projectId, tasks);
}
