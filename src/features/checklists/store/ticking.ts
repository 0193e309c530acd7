import { api } from '@/data/api';
import { isOffline } from '@/data/connection/connectivity';
import { noConnection } from '@/data/connection/exchange';
import { codeOf, mayPass, statusOf } from '@/data/connection/failure';
import { patiently } from '@/data/connection/patiently';
import { isSilent } from '@/data/connection/silence';
import { dropBackup, ledgerOf, newKey, serverIdOf } from '@/data/offline';
import type { AuthUser, ChecklistProgress, ChecklistProgressEntry, Id } from '@/data/records';
import { currentSession } from '@/data/session';
import { withEntry, withoutEntry } from '@/data/state';
import { after, wait } from '@/platform/clock';
import { personIdOf } from '../rules/actors';
import type { ShownItem } from '../rules/item';
import { tickNewItem } from '../rules/list-changes';
import { patchItem } from '../rules/list-data';
import { entriesOf, progressByItemForMode, withProgress } from '../rules/progress';
import { needsApproval, type ReviewRights } from '../rules/rights';
import type { List } from './list';
import type { Saving } from './saving';
import type { Feedback } from './views';

/** Ticked items keep their places until no box was tapped for this long: else the next tap hits a wrong one. */
const PAUSE_MS = 3000;
/** How long the server is asked whether it has a tick whose answer was lost. Until then the tick stays. */
const LOOK_UP_MS = 30_000;
/** Between two such questions. */
const LOOK_UP_PAUSE_MS = 2000;
const CONFLICTS = ['COMPLETION_REVISION_CONFLICT', 'ITEM_REVISION_CONFLICT'];

type Options = { load: () => Promise<void>; saving: Saving };
type Entry = Partial<ChecklistProgressEntry>;

/** Ticks items. Each tick is shown at once, until the server's answer confirms, changes or undoes it. */
export function createTicking(list: List, feedback: Feedback, { load, saving }: Options) {
  const { layers, state } = list;
  const busy = new Set<string>();
  let stopWaiting = () => {};

  const read = (progress: ChecklistProgress) =>
    list.view.countsTeam ? progressByItemForMode(progress, progress.mode) : entriesOf(progress);

  const mark = (clientId: string) =>
    state.set(({ justTicked }) => ({ justTicked: withEntry(justTicked, clientId) }));
  const unmark = (clientId: string) =>
    state.set(({ justTicked }) => ({ justTicked: withoutEntry(justTicked, clientId) }));

  function moveTicked(): void {
    stopWaiting();
    if (state.get().justTicked.size > 0) state.set({ justTicked: new Set() });
  }

  function waitForPause(): void {
    stopWaiting();
    stopWaiting = after(PAUSE_MS, moveTicked);
  }

  /** Applies a progress record to the list and to one item. Returns the item's entry. */
  function takeIn(progress: ChecklistProgress, clientId: string, itemId: string): Entry {
    const entry = read(progress).get(itemId);
    list.accept((data) => ({
      ...data,
      mode: progress.mode,
      revision: Number(progress.revision ?? 1),
      team: progress.team ?? [],
    }));
    if (!entry) throw new Error(feedback.t('checklistDetail.errors.itemNotFound'));
    list.accept(patchItem(clientId, fieldsOf(entry)));
    return entry;
  }

  const readProgress = (signal: AbortSignal) =>
    patiently(() => api.getChecklistProgress(state.get().id!, { fresh: true, signal }), signal);

  /** If the app ends before the tick has an answer, the next start sends it. */
  function backUp({ _id, itemRevision = 0 }: ShownItem, done: boolean, idempotencyKey: string): void {
    const { revision, mode } = layers.get();
    const saving = { idempotencyKey, onlyBackUp: true };
    const tick = [
      state.get().id!,
      String(_id),
      done,
      revision,
      itemRevision,
      mode,
      undefined,
      saving,
    ] as const;
    void api.updateChecklistItemProgress(...tick);
  }

  /** Calls `onSending` before the server may get to know the tick. */
  async function send(
    { clientId, _id, reviewNote }: ShownItem,
    done: boolean,
    idempotencyKey: string,
    signal: AbortSignal,
    onSending: () => void,
  ): Promise<Entry> {
    const checklistId = state.get().id!;
    for (let tries = 1; ; tries += 1) {
      const progress = await readProgress(signal);
      const entry = takeIn(progress, clientId, String(_id));
      if (!!entry.done === done) return entry;
      // A tick would also approve what others have just sent back.
      if (entry.reviewState === 'changes_requested' && entry.reviewNote !== reviewNote) {
        throw new Error(feedback.t('taskReview.state.changes_requested'));
      }
      onSending();
      try {
        return await api.updateChecklistItemProgress(
          checklistId,
          String(_id),
          done,
          Number(progress.revision ?? 1),
          entry.itemRevision ?? 0,
          progress.mode,
          signal,
          // Until it is known whether the server has it: it stays ticked here.
          { idempotencyKey, keepBackup: true },
        );
      } catch (error) {
        const isStale = CONFLICTS.includes(codeOf(error));
        if (!isStale || tries === 2) throw error;
      }
    }
  }

  /** Asks whether the server has a tick whose answer was lost. Returns the item's entry, or else null. */
  async function lookUp(item: ShownItem, done: boolean): Promise<Entry | null> {
    const limit = new AbortController();
    const stop = after(LOOK_UP_MS, () => limit.abort());
    let progress: ChecklistProgress | null = null;
    let mayCome = true;
    while (!progress && mayCome) {
      progress = await readProgress(limit.signal).catch((error) => {
        mayCome = mayPass(error) && (isSilent() || !isOffline());
        return null;
      });
      if (!progress && mayCome) await wait(LOOK_UP_PAUSE_MS);
    }
    stop();
    const entry = progress && read(progress).get(String(item._id));
    const hasIt = entry && (!!entry.done === done || (done && entry.reviewState === 'pending'));
    return hasIt ? entry : null;
  }

  async function tick(item: ShownItem, done: boolean): Promise<Entry> {
    const key = newKey();
    backUp(item, done, key);
    const limit = new AbortController();
    let isLate = false;
    let mayBeKnown = false;
    const stop = after(list.view.tickLimitMs, () => {
      isLate = true;
      limit.abort();
    });
    try {
      return await send(item, done, key, limit.signal, () => {
        mayBeKnown = true;
      });
    } catch (error) {
      const isLost = mayBeKnown && (isLate || statusOf(error) === 0 || mayPass(error));
      const found = isLost ? await lookUp(item, done) : null;
      if (found) return found;
      throw isLate ? new Error(feedback.t(list.view.tickTimeout)) : error;
    } finally {
      stop();
      await dropBackup(key);
    }
  }

  /** Ticks an item that the server doesn't have yet: online after its save, offline as a part of it. */
  async function tickNew(item: ShownItem, done: boolean, isAsking: boolean): Promise<Entry> {
    if (isOffline() && !isAsking && !(await wasSent(state.get().id))) {
      await saving.change(tickNewItem(item.clientId, done));
      return { done };
    }
    const _id = await saving.idOf(item.clientId);
    if (!_id) throw noConnection();
    return tick({ ...item, _id }, done);
  }

  return {
    async toggleItem(clientId: string, review?: ReviewRights | null): Promise<void> {
      waitForPause();
      const item = list.get().items.find((each) => each.clientId === clientId);
      if (!item || busy.has(clientId) || (!item._id && !list.view.ticksNewItems)) return;
      busy.add(clientId);
      unmark(clientId);
      const done = !item.done;
      const { revision, viewer } = layers.get();
      const isAsking = needsApproval(item, layers.get().mode, review);
      const shown = isAsking ? ({ done: false, reviewState: 'pending' } as const) : doneBy(viewer, done);
      if (done && !isAsking) mark(clientId);
      let isPending = false;
      let saved: Partial<ShownItem> = {};
      try {
        await layers.change(
          patchItem(clientId, shown),
          () => (item._id ? tick(item, done) : tickNew(item, done, isAsking)),
          (result) => {
            // At once: a read that ends just now would bring back the list without this tick.
            list.endings += 1;
            isPending = done && result.reviewState === 'pending' && !result.done;
            const isDone = isPending ? false : list.view.countsTeam ? done : !!result.done;
            saved = { reviewState: item.reviewState, ...fieldsOf(result), done: isDone };
            return patchItem(clientId, saved);
          },
        );
        if (isPending) {
          unmark(clientId);
          feedback.toast(feedback.t('taskReview.toast.submitted'), feedback.t('taskReview.submitHint'));
        }
        list.shareItem(clientId, saved);
      } catch (error) {
        list.endings += 1;
        unmark(clientId);
        if (statusOf(error) === 409) void load().catch(() => undefined);
        feedback.alert(feedback.t('checklistDetail.errors.progressFailed'), error);
      } finally {
        busy.delete(clientId);
        // Somebody has changed how the list is completed: all other ticks are out of date.
        if (revision !== layers.get().revision) void load().catch(() => undefined);
      }
    },

    /** Loads the ticks of others, for a shared checklist. */
    async refreshSharedProgress(): Promise<void> {
      const { id } = state.get();
      if (!id || busy.size > 0) return;
      const { endings } = list;
      const progress = await api.getChecklistProgress(id, { fresh: true }).catch(() => null);
      if (progress?.mode !== 'shared' || busy.size > 0 || endings !== list.endings) return;
      if (Number(progress.revision ?? 1) !== layers.get().revision) return load().catch(() => undefined);
      const entries = progressByItemForMode(progress, 'shared');
      // As long as the user's own ticks keep their places, those of others do too.
      if (state.get().justTicked.size > 0) {
        for (const { clientId, _id, done } of layers.get().items) {
          if (!done && entries.get(String(_id))?.done) mark(clientId);
        }
      }
      list.accept((data) => ({
        ...data,
        team: progress.team ?? [],
        items: withProgress(data.items, entries),
      }));
    },

    /** Call when the list is closed: no ticked item keeps its place any longer. */
    rest: moveTicked,
  };
}

/** A tick with the fields that the server will return. */
const doneBy = (viewer: AuthUser | null, done: boolean): Partial<ShownItem> =>
  done && viewer
    ? {
        done,
        completedByUserId: personIdOf(viewer),
        completedByName: viewer.fullName || viewer.name,
        completedByEmail: viewer.email,
        completedByAvatarUrl: viewer.avatarUrl,
      }
    : { done };

const fieldsOf = ({ itemId, ...fields }: Entry): Partial<ShownItem> => fields as Partial<ShownItem>;

/** Whether a queued save of the list was sent already: then a tick can't become a part of it any more. */
async function wasSent(checklistId: Id | null): Promise<boolean> {
  if (!checklistId) return false;
  const { operations } = ledgerOf(await currentSession().userId());
  const id = serverIdOf(checklistId);
  return operations.some(({ resource_id, attempt_count }) => resource_id === id && attempt_count > 0);
}
