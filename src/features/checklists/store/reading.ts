import { api } from '@/data/api';
import { hydrateAppDataCache, removeCachedEntity } from '@/data/app-data';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { isOffline } from '@/data/connection/connectivity';
import { mayPass, statusOf } from '@/data/connection/failure';
import { isPhotoLeaving, loadPhotoDeletions } from '@/data/photo-deletion';
import type { Checklist } from '@/data/records';
import { newestCopy, removeCachedChecklist } from '@/data/resource-caches';
import { fromDetail, fromStoredCopy } from '../rules/list-data';
import type { List } from './list';
import { readOrder } from './stored-order';
import type { Feedback } from './views';

/** Reads a checklist: from the device at first, then from the server. */
export function createReading(list: List, feedback: Feedback) {
  const loads = onlyLatest();
  let latest: Promise<void> = Promise.resolve();
  let hasServersCopy = false;
  let lacksAnswer = false;
  let isRefused = false;

  function show(record: Checklist) {
    list.accept((before) => fromStoredCopy(before, record, isPhotoLeaving));
    list.state.set({ phase: 'ready' });
  }

  /** Shows the stored copy until the server has answered. A new checklist only gets its viewer and people. */
  async function showStored(): Promise<void> {
    const { id } = list.state.get();
    const known = id && newestCopy('checklist', id);
    if (known) show(known);
    const [data] = await Promise.all([
      hydrateAppDataCache({}, { allowStale: isOffline() }).catch(() => null),
      loadPhotoDeletions().catch(() => []),
    ]);
    const stored = id && newestCopy('checklist', id);
    const order = id && stored ? await readOrder(id, stored.items ?? []) : [];
    // The stored copy still has the rights that the user has lost.
    if (hasServersCopy || isRefused) return;
    list.state.set({ order });
    if (stored && stored !== known) show(stored);
    list.accept((before) => ({
      ...before,
      people: before.people.length > 0 ? before.people : (data?.users ?? []),
      viewer: before.viewer ?? data?.currentUser ?? null,
    }));
  }

  async function read(isWanted: () => boolean): Promise<void> {
    const { id } = list.state.get();
    if (!id) return;
    const { endings } = list;
    const [detail] = await Promise.all([
      api.getChecklistDetail(id, { fresh: true }),
      loadPhotoDeletions().catch(() => []),
    ]);
    const known = newestCopy('checklist', id);
    const order = await readOrder(id, detail?.checklist?.items ?? []);
    if (!isWanted()) return;
    // A change has ended in the meantime, perhaps one of another place that shows the list. The answer may lack it.
    if (endings !== list.endings || known !== newestCopy('checklist', id)) return read(isWanted);
    if (!detail?.checklist) throw new Error(feedback.t('checklistDetail.errors.notFound'));
    hasServersCopy = true;
    lacksAnswer = false;
    const { countsTeam } = list.view;
    list.accept((before) => fromDetail(before, detail, { countsTeam, isHidden: isPhotoLeaving }));
    list.state.set({ phase: 'ready', order: list.namedNow(order) });
    list.share();
  }

  /** Loads the checklist. Of several loads in flight only the last one counts, and all wait for it. */
  async function load(): Promise<void> {
    const isWanted = loads.begin();
    const reading = read(isWanted);
    latest = reading;
    try {
      await reading;
    } catch (error) {
      if (!isWanted()) return latest;
      fail(error);
      throw error;
    }
    if (!isWanted()) return latest;
  }

  function fail(error: unknown): void {
    lacksAnswer = mayPass(error);
    isRefused = statusOf(error) === 403;
    const { id, isTrash } = list.state.get();
    const isKnown = list.layers.get().record !== null;
    const isGone = statusOf(error) === 404 && !isTrash;
    if (isGone && id) {
      removeCachedChecklist(id);
      removeCachedEntity('checklist', id);
    }
    if (isGone) list.state.set({ phase: 'gone' });
    else if (!isKnown) list.state.set({ phase: 'failed' });
    // The user has lost all rights, or the list is gone: deleted, or new and given up after a refusal.
    if (isKnown && (isGone || statusOf(error) === 403)) {
      list.accept((data) => ({
        ...data,
        record: data.record && { ...data.record, effectivePermissions: [] },
      }));
    }
  }

  return {
    showStored,
    load,
    /** Whether the last load got no answer: what is shown may be old, or missing. */
    lacksAnswer: () => lacksAnswer,
  };
}
