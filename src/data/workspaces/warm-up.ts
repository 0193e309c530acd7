import { type AppDataFilter, api } from '../api';
import { warmAppDataCache } from '../app-data';
import { watchComingBack } from '../connection/coming-back';
import { warmReminderCache } from '../resource-caches';

/**
 * Brings the reminders and a scope's content up to date, the content also whenever the connection or the user
 * comes back. Returns a function that ends this.
 */
export function keepDataWarm(filter: AppDataFilter): () => void {
  warmAppDataCache(filter).catch((error) =>
    console.warn('Yerel veri ön yüklemesi tamamlanamadı:', error instanceof Error ? error.message : error),
  );
  void warmReminderCache(() => api.getReminders({ limit: 100 }, { optional: true }));

  // What is fresh isn't read again, so this can be repeated whether or not it has failed.
  return watchComingBack(
    () => void warmAppDataCache(filter).catch(() => {}),
    () => true,
  );
}
