import { api, type Notification } from '@/data/api';
import { subscribeServerRead } from '@/data/badges';
import { refreshConversationCache } from '@/data/conversations';
import type { Id } from '@/data/records';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';
import { readNewest, showUnread } from '../newest';
import { newItems } from './news';

const SHORTEST_WAIT_MS = 8000;
const LONGEST_WAIT_MS = 60_000;

/** Called with what is new, newest first. */
type OnNews = (items: Notification[]) => void;

/** Asks the server for news, ever more seldom while there are none. */
export function createNotificationPolling() {
  let wait = SHORTEST_WAIT_MS;
  /** The text of each known item. Null until the first answer, whose items don't count as news. */
  let known: Map<Id, string | undefined> | null = null;
  let lastVersion: string | null = null;

  /** Asks once, and returns whether there was news. */
  async function poll(onNews: OnNews, isOver: () => boolean): Promise<boolean> {
    const state = await api.getNotificationState().catch(() => null);
    if (isOver() || (state?.version && state.version === lastVersion)) return false;
    const newest = await readNewest();
    if (isOver()) return false;
    const { items } = newest;
    const fresh = known ? newItems(items, known) : [];
    const isEdited = items.some(({ _id, body }) => known?.has(_id) && known.get(_id) !== body);
    // Ids are only added: two polls may run at once, and the older answer may come last.
    known ??= new Map();
    for (const { _id, body } of items) known.set(_id, body);
    lastVersion = state?.version || null;
    if (fresh.length > 0) onNews(fresh);
    if (isEdited) refreshConversationCache({ force: true }).catch(() => {});
    showUnread(newest);
    return fresh.length > 0;
  }

  const pollSafely = (onNews: OnNews, isOver: () => boolean) =>
    poll(onNews, isOver).catch((error) => {
      console.warn('Bildirimler yenilenemedi:', error?.message);
      return false;
    });

  /** Runs until it is stopped; `hurry` asks at once. */
  function start(onNews: OnNews): { stop: () => void; hurry: () => void } {
    let hasStopped = false;
    let cancelTimer = () => {};
    const isOver = () => hasStopped;

    const scheduleTick = () => {
      cancelTimer();
      if (!hasStopped && currentAppState() === 'active') cancelTimer = after(wait, tick);
    };
    const tick = async () => {
      cancelTimer();
      const hasNews = await pollSafely(onNews, isOver);
      if (hasStopped) return;
      wait = hasNews ? SHORTEST_WAIT_MS : Math.min(Math.round(wait * 1.5), LONGEST_WAIT_MS);
      scheduleTick();
    };
    const hurry = () => {
      wait = SHORTEST_WAIT_MS;
      void tick();
    };

    void pollSafely(onNews, isOver).then(scheduleTick);
    const stops = [
      watchAppState((appState) => (appState === 'active' ? hurry() : cancelTimer())),
      // What was read here leaves the phone's list at once: the user may leave the app just as soon.
      subscribeServerRead(hurry),
    ];
    return {
      hurry,
      stop: () => {
        hasStopped = true;
        cancelTimer();
        for (const stopWatching of stops) stopWatching();
      },
    };
  }

  /** Called on the sign-in screens: whoever signs in next is notified only of what comes from then on. */
  function forget(): void {
    known = null;
    lastVersion = null;
  }

  return { start, forget };
}
