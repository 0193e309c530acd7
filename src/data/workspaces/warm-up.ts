import { currentAppState, watchAppState } from '@/platform/app-state';
import { type AppDataFilter, api } from '../api';
import { warmAppDataCache } from '../app-data';
import { subscribeConnectivity } from '../connectivity';
import { warmReminderCache } from '../resource-caches';

/**
 * Brings the content of a scope and the reminders up to date; the content again whenever the connection
 * or the user comes back. The answer ends it.
 */
export function keepDataWarm(filter: AppDataFilter): () => void {
  warmAppDataCache(filter).catch((error) =>
    console.warn('Yerel veri ön yüklemesi tamamlanamadı:', error instanceof Error ? error.message : error),
  );
  void warmReminderCache(() => api.getReminders({ limit: 100 }, { optional: true }));

  const warmAgain = () => void warmAppDataCache(filter).catch(() => {});

  let wasOffline = false;
  const stopConnectivity = subscribeConnectivity(({ status }) => {
    const isBack = status === 'online' && wasOffline;
    if (status !== 'unknown') wasOffline = status === 'offline';
    if (isBack) warmAgain();
  });

  let appState = currentAppState();
  const stopAppState = watchAppState((next) => {
    const isBack = next === 'active' && appState !== 'active';
    appState = next;
    if (isBack) warmAgain();
  });

  return () => {
    stopConnectivity();
    stopAppState();
  };
}
