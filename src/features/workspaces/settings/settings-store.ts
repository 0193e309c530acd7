import { api } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { mayPass } from '@/data/connection/failure';
import { readSnapshot, writeSnapshot } from '@/data/database';
import { isFresh } from '@/data/freshness';
import { userIdOf } from '@/data/identity';
import { createListeners } from '@/data/listeners';
import type { Id } from '@/data/records';
import { getUser } from '@/data/session';
import { createState } from '@/data/state';
import { now } from '@/platform/clock';
import { type Settings, settingsOf } from './rules/overview';

type SettingsState = {
  settings: Settings | null;
  userId: Id;
  isLoading: boolean;
  isRefreshing: boolean;
  /** Why the page can't be shown. */
  error: unknown;
  /** Why the server wasn't reached, if a fresh copy is shown instead. */
  missed: unknown;
};

/**
 * The latest reading of each workspace in this run of the app. A fresh copy saves asking the server only if that
 * reading has written it, and nothing was changed since. Before the first reading, as after a restart without a
 * connection, a fresh copy stands in for an answer that doesn't come.
 */
const readings = new Map<Id, { isStored: boolean }>();

const outdating = createListeners<(workspaceId: Id) => void>();

export function outdateSettings(workspaceId: Id): void {
  readings.set(workspaceId, { isStored: false });
  outdating.emit(workspaceId);
}

/** The settings of one workspace: the device's copy first, then the server's, unless the copy is fresh. */
export function createSettings(workspaceId: Id) {
  const scopeKey = `workspace-settings:${workspaceId}`;
  const loads = onlyLatest();
  const state = createState<SettingsState>({
    settings: null,
    userId: '',
    isLoading: true,
    isRefreshing: false,
    error: null,
    missed: null,
  });
  const isResting = { isLoading: false, isRefreshing: false };

  /** Shows the stored copy, if there is one. Returns whether it is fresh. */
  async function showStored(userId: Id, isWanted: () => boolean): Promise<boolean> {
    const stored = await readSnapshot<Settings>(userId, scopeKey).catch(() => null);
    if (!isWanted()) return false;
    if (stored?.data) state.set({ settings: settingsOf(stored.data), isLoading: false });
    return isFresh(stored?.fetchedAt, 'workspaceSettings');
  }

  /** Never fails. A refresh always asks the server. */
  async function loadSettings({ refresh = false } = {}): Promise<void> {
    const isWanted = loads.begin();
    const reading = { isStored: false };
    let canStandIn = false;
    // While the server is asked once more, the copy that stands in for its answer stays on the page.
    const isLoading = !state.get().missed;
    state.set({ error: null, missed: null, ...(refresh ? { isRefreshing: true } : { isLoading }) });
    try {
      const userId = userIdOf(await getUser());
      if (isWanted()) state.set({ userId });
      if (!refresh && userId) {
        const isFreshCopy = await showStored(userId, isWanted);
        if (!isWanted() || (isFreshCopy && readings.get(workspaceId)?.isStored)) return;
        canStandIn = isFreshCopy && !readings.has(workspaceId);
      }
      if (readings.has(workspaceId)) readings.set(workspaceId, reading);
      const settings = settingsOf(await api.getWorkspaceOverview(workspaceId));
      if (!isWanted()) return;
      readings.set(workspaceId, reading);
      state.set({ settings, ...isResting });
      if (!userId) return;
      // If the device is full, the page works without a stored copy.
      reading.isStored = await writeSnapshot(userId, scopeKey, { ...settings, updatedAt: now() }).then(
        () => true,
        () => false,
      );
    } catch (error) {
      if (isWanted()) state.set(canStandIn && mayPass(error) ? { missed: error } : { error });
    } finally {
      if (isWanted()) state.set(isResting);
    }
  }

  /** Loads the settings, now and whenever they change elsewhere, until the returned function is called. */
  function open(): () => void {
    const stop = outdating.add((id) => {
      if (id === workspaceId) void loadSettings({ refresh: true });
    });
    void loadSettings();
    return () => {
      stop();
      loads.drop();
    };
  }

  return { get: state.get, subscribe: state.subscribe, loadSettings, open };
}
