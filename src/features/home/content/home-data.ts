import { api, type Invitation } from '@/data/api';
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
import { isWithin } from '@/data/freshness';
import { getLastMutationAt } from '@/data/http';
import { createLayers } from '@/data/layers';
import { getProjectLock, loadProjectLock } from '@/data/project-lock';
import type { Id } from '@/data/records';
import { getReminderSnoozes } from '@/data/reminders';
import { subscribeReminderChanges } from '@/data/resource-caches';
import { getUser } from '@/data/session';
import { createState, withEntry, withoutEntry } from '@/data/state';
import { after, now } from '@/platform/clock';
import { dayAfter, startOfDay } from '@/ui/calendar-days';
import { applyAppData, type HomeInvitation, invitationId, NOTHING } from './home-content';
import { reminderEntries } from './reminder-entries';

const EVERYTHING = { access: 'all' };
const REFRESH_THROTTLE_MS = 30_000;
/** If another part of the app has read the content within this time, home doesn't read it again. */
const JUST_READ_MS = 10_000;
/** How long a completed item stays in its place, shown as done. */
const LINGER_MS = 900;
const REMINDER_DAYS = 8;
/** A monthly reminder can be put off until the next one comes. */
const OPEN_DAYS = 31;
const QUIETLY = { optional: true };

type HomeState = {
  /** Loading, with nothing to show yet. */
  isLoading: boolean;
  isRefreshing: boolean;
  hasFailed: boolean;
  hasLoaded: boolean;
  /** False until the reminders have been read once: there may be some for today. */
  areRemindersKnown: boolean;
  /** The time for which the sections are computed. */
  now: Date;
  /** Completed a moment ago: ids of tasks and keys of reminder entries. */
  recentlyCompleted: ReadonlySet<string>;
};

/** The data of home, kept up to date while it is open. Changes in flight are applied on top of it. */
export function createHomeData() {
  const layers = createLayers(NOTHING);
  const state = createState<HomeState>({
    isLoading: true,
    isRefreshing: false,
    hasFailed: false,
    hasLoaded: false,
    areRemindersKnown: false,
    now: new Date(now()),
    recentlyCompleted: new Set(),
  });
  const loads = onlyLatest();
  const reminderReads = onlyLatest();
  const answered = new Set<Id>();
  /** When home was last loaded whole. 0 if it has to be read again. */
  let lastLoadAt = 0;
  let isOpen = false;
  /** What has come while another page covers home. It waits until home is seen again, since all rows are drawn anew. */
  let unseen: AppData | null = null;

  const tick = () => state.set({ now: new Date(now()) });

  function show(data: AppData) {
    layers.accept(applyAppData(data));
    state.set({ isLoading: false, hasFailed: false, now: new Date(now()) });
  }

  async function loadContent(isForced: boolean): Promise<void> {
    const stored = await hydrateAppDataCache(EVERYTHING, { allowStale: true }).catch(() => null);
    if (stored && !layers.get().isKnown) show(stored);
    const isOld = !isWithin(JUST_READ_MS, stored?._syncedAt ?? 0);
    const force = isForced || (isOld && isCacheFresh(stored?._validatedAt?.app));
    const ask = () => refreshAppData({ filter: EVERYTHING, force, priority: 'high' });
    // `resetAppDataCache` may cancel a read, which then gives null: read once more.
    const data = (await ask()) ?? (isOffline() ? null : await ask());
    if (data) show(data);
  }

  async function loadReminders(): Promise<void> {
    const isWanted = reminderReads.begin();
    const today = startOfDay(new Date(now()));
    const snoozes = await getReminderSnoozes().catch(() => ({}));
    // What was put off to today may have been due before.
    const from = Object.keys(snoozes).length > 0 ? dayAfter(today, -OPEN_DAYS) : today;
    const range = { from: from.toISOString(), to: dayAfter(today, REMINDER_DAYS).toISOString() };
    const { items } = await api.getReminders({ limit: 200, ...range }, QUIETLY);
    if (!isWanted()) return;
    layers.accept((content) => ({ ...content, reminders: reminderEntries(items ?? [], snoozes) }));
    state.set({ areRemindersKnown: true, now: new Date(now()) });
  }

  /** Shows those that could be read, and then fails if some couldn't. */
  async function loadInvitations(): Promise<void> {
    const reads: Promise<unknown>[] = [
      api.getMyWorkspaceInvitations(QUIETLY),
      api.getMyResourceInvitations(QUIETLY).then(({ received }) => received),
    ];
    const [workspaces, resources] = await Promise.all(reads.map((read) => read.catch(() => [])));
    const pending = (list: unknown, _kind: HomeInvitation['_kind']) =>
      (Array.isArray(list) ? (list as Invitation[]) : [])
        .filter((each) => each.status === 'pending' && !answered.has(invitationId(each)))
        .map((each) => ({ ...each, _kind }));
    const invitations = [...pending(workspaces, 'workspace'), ...pending(resources, 'resource')];
    layers.accept((content) => ({ ...content, invitations }));
    await Promise.all(reads);
  }

  /** Never fails. Without `isForced` it reads only if something may have changed. */
  async function loadHome({ isForced = false } = {}): Promise<void> {
    const at = now();
    tick();
    if (!isForced && isWithin(REFRESH_THROTTLE_MS, lastLoadAt, at) && getLastMutationAt() < lastLoadAt)
      return;
    if (!getProjectLock().loaded) void loadProjectLock();
    const isWanted = loads.begin();
    // `isLoading` must be true while there is no content: otherwise the guide for new accounts would appear.
    state.set({ isLoading: !layers.get().isKnown, hasFailed: false, isRefreshing: isForced });
    const user = getUser().catch(() => null);
    void user.then((known) => layers.accept((old) => (old.user ? old : { ...old, user: known })));
    const reads = [loadContent(isForced), loadReminders(), loadInvitations()];
    const hasAll = (await Promise.allSettled(reads)).every(({ status }) => status === 'fulfilled');
    if (!isWanted()) return;
    lastLoadAt = hasAll && !isOffline() ? at : 0;
    const hasFailed = !layers.get().isKnown;
    state.set({ isLoading: false, isRefreshing: false, hasLoaded: true, hasFailed, now: new Date(now()) });
  }

  return {
    content: { get: layers.get, subscribe: layers.subscribe },
    get: state.get,
    subscribe: state.subscribe,
    tick,
    loadHome,
    isIncomplete: () => lastLoadAt === 0,
    change: layers.change,
    accept: layers.accept,

    /** The screen has come into view. */
    open(): void {
      isOpen = true;
      if (unseen) show(unseen);
      unseen = null;
      void loadHome();
    },
    leave(): void {
      isOpen = false;
    },
    watch(): () => void {
      const stopData = subscribeAppDataCache((data, filter) => {
        if (scopeKeyOf(filter) !== scopeKeyOf(EVERYTHING)) return;
        if (isOpen) show(data);
        else unseen = data;
      });
      const stopReminders = subscribeReminderChanges(() => {
        if (isOpen) loadReminders().catch(() => undefined);
        else lastLoadAt = 0;
      });
      return () => {
        stopData();
        stopReminders();
      };
    },
    linger(key: string): void {
      state.set(({ recentlyCompleted }) => ({ recentlyCompleted: withEntry(recentlyCompleted, key) }));
      after(LINGER_MS, () =>
        state.set(({ recentlyCompleted }) => ({ recentlyCompleted: withoutEntry(recentlyCompleted, key) })),
      );
    },
    /** Marks the invitation as answered: a list that was requested before may still contain it. */
    settleInvitation: (id: Id) => void answered.add(id),
  };
}

export type HomeData = ReturnType<typeof createHomeData>;
