import {
  type AppData,
  type AppDataFilter,
  hydrateAppDataCache,
  subscribeAppDataCache,
} from '@/data/app-data';
import { scopeKeyOf } from '@/data/app-data/scope';
import { onlyLatest } from '@/data/concurrency/only-latest';
import type { Task } from '@/data/records';
import { resourceKey } from '@/data/resource-item';
import { createState } from '@/data/state';
import { createDepartures } from './departures';

/**
 * Null if the answer is no longer wanted, as when a newer read has started. `archivedTasks` is null if they
 * couldn't be read without a connection.
 */
type Reading = { data: AppData | null; archivedTasks?: readonly Task[] | null } | null;
export type ListSource = {
  filter: AppDataFilter;
  read: (filter: AppDataFilter, isForced: boolean) => Promise<Reading>;
  /** Whether a copy has anything to show. If not, failed reads are reported. By default every copy has. */
  hasCards?: (data: AppData) => boolean;
};

type ListData = {
  scopeKey: string;
  data: AppData | null;
  /** The device keeps no copy of them. */
  archivedTasks: readonly Task[];
  isLoading: boolean;
  /** Why the last read failed. */
  failure?: unknown;
};

const NO_TASKS: readonly Task[] = [];

/** The data behind a list screen, for one scope at a time. Kept up to date while the screen is open. */
export function createListData() {
  const state = createState<ListData>({ scopeKey: '', data: null, archivedTasks: NO_TASKS, isLoading: true });
  const departures = createDepartures();
  let source: ListSource | null = null;
  const loads = onlyLatest();

  const isPresent = ({ _id }: Task) => !departures.get().has(resourceKey({ _id, resourceType: 'task' }));

  /**
   * Throws only if there is nothing to show. Otherwise the cards stay, and the failure is logged. A quiet read
   * counts as loading only if nothing was read yet: an empty list stays as it is meanwhile.
   */
  async function load({ isForced = false, isQuiet = false } = {}): Promise<void> {
    if (!source) return;
    const { filter, read, hasCards = () => true } = source;
    const isShowing = () => {
      const { data } = state.get();
      return data !== null && hasCards(data);
    };
    const isWanted = loads.begin();
    const hasArrived = departures.beginReading();
    if (!isQuiet || !state.get().data) state.set({ isLoading: true });
    let failure: unknown;
    try {
      const stored = await hydrateAppDataCache(filter, { allowStale: true });
      if (isWanted() && !state.get().data) state.set({ data: stored });
      const before = state.get().data;
      const reading = await read(filter, isForced);
      if (!isWanted() || !reading) return;
      const { data, archivedTasks = NO_TASKS } = reading;
      state.set((shown) => ({
        // A copy that `watch` has brought meanwhile is at least as new.
        data: shown.data === before ? data : shown.data,
        archivedTasks: archivedTasks ?? shown.archivedTasks.filter(isPresent),
      }));
      hasArrived();
    } catch (error) {
      failure = error;
      if (isWanted() && !isShowing()) throw error;
      console.warn('The list could not be read anew:', error);
    } finally {
      if (isWanted()) state.set({ isLoading: false, failure });
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    departures,
    load,
    /** Switches to another scope, or to another way of reading the same one. */
    open(next: ListSource): Promise<void> {
      source = next;
      const scopeKey = scopeKeyOf(next.filter);
      if (scopeKey !== state.get().scopeKey) state.set({ scopeKey, data: null, archivedTasks: NO_TASKS });
      return load();
    },
    watch: () =>
      subscribeAppDataCache((data, filter) => {
        if (scopeKeyOf(filter) === state.get().scopeKey) state.set({ data });
      }),
    /** Called when the screen loses the focus or is about to read something else. Drops a read in flight. */
    leave: () => {
      loads.drop();
      state.set({ isLoading: false });
    },
  };
}
