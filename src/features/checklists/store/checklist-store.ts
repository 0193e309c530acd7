/**
 * One open checklist, shared by every place that shows it: its own screen, its panel in a task.
 *
 * The server's copy and the changes in flight are kept apart, and joined when read. A change stays applied on
 * top of newer copies until the server or the queue has it:
 *
 *   saving    changes of the list: new items, texts, photos, the order. Each save sends the whole list.
 *   ticking   each tick is sent separately, with the revisions that it is based on.
 *   photos    each photo is uploaded as a file of its own, under its item's id.
 *
 * `get()` and `subscribe()` serve `useList(shown => …)`, through which components read the list.
 */
import { api } from '@/data/api';
import { isItemReminded } from '@/data/api/reminded-items';
import { upsertCachedEntity } from '@/data/app-data';
import { watchComingBack } from '@/data/connection/coming-back';
import { newKey, serverIdOf, subscribeItemIds, subscribeOperationQueue } from '@/data/offline';
import type { Checklist, ChecklistItem, CompletionMode, Id } from '@/data/records';
import { cacheChecklist, invalidateReminders } from '@/data/resource-caches';
import { subscribeChoices } from '@/data/sync';
import { watchAppState } from '@/platform/app-state';
import { ITEM_COLOR, type ShownItem } from '../rules/item';
import { addItem, putInOrder, removeItem } from '../rules/list-changes';
import { patchItem, withIds, withRecord } from '../rules/list-data';
import { orderKeyOf } from '../rules/order';
import { withProgress } from '../rules/progress';
import type { ReviewRights } from '../rules/rights';
import { createList } from './list';
import { createPhotos } from './photos';
import { createReading } from './reading';
import { createSaving, type Origin } from './saving';
import { writeOrder } from './stored-order';
import { createTicking } from './ticking';
import type { Feedback, ListView } from './views';

export type ChecklistSource = {
  id?: Id | null;
  /** The name of a new checklist until it gets another. */
  name?: string;
  isTrash?: boolean;
  origin?: Origin;
  /** For a checklist that another screen is creating. */
  creation?: Promise<Checklist> | null;
  /** The key with which it does so. */
  creationKey?: string;
};

export function createChecklistStore(
  { id = null, name = '', isTrash = false, origin, creation, creationKey }: ChecklistSource,
  feedback: Feedback,
  onId: (id: Id) => void = () => undefined,
  onSaved: (id: Id) => void = () => undefined,
) {
  const isNew = !id || !!creation;
  const list = createList({ id, name, isTrash, phase: isNew ? 'ready' : 'loading' });
  const { layers, state } = list;
  const reading = createReading(list, feedback);
  const saving = createSaving(list, feedback, {
    load: reading.load,
    origin,
    creation,
    creationKey,
    onId,
    onSaved,
  });
  const ticking = createTicking(list, feedback, { load: reading.load, saving });
  const photos = createPhotos(list, feedback, saving);

  const isThis = (recordId: Id) => {
    const own = state.get().id;
    return own !== null && serverIdOf(own) === serverIdOf(recordId);
  };
  const isWaiting = () => !!layers.get().record?.syncStatus;
  /** Reads the list again, unless it is being created: the server doesn't know its temporary id. */
  const refresh = () => {
    if (!creation || layers.get().record) void reading.load().catch(() => undefined);
  };
  /** The text in the field for a new item. */
  let draft = '';

  function watch(): () => void {
    const stopQueue = subscribeOperationQueue(({ pending, syncing }) => {
      if (pending + syncing > 0 || !isWaiting() || list.catchingUp) return;
      // The queued changes have been sent: new items have their ids now.
      list.catchingUp = reading.load().finally(() => {
        list.catchingUp = null;
      });
      list.catchingUp.catch(() => undefined);
    });
    const stopChoices = subscribeChoices((recordId) => {
      if (!isThis(recordId)) return;
      // The version chosen in a conflict still waits to be sent. Show it now, or the next save would undo it.
      void reading.showStored();
      void reading.load().catch(() => undefined);
    });
    const stopIds = subscribeItemIds((recordId, ids) => {
      if (isThis(recordId)) list.accept((data) => withIds(data, ids));
    });
    // The phone may end the app in the background: save now. Without an answer, the changes join the queue.
    const stopLeaving = watchAppState((next) => next === 'background' && saving.retry());
    const stopComingBack = watchComingBack(() => {
      saving.retry();
      refresh();
    }, reading.lacksAnswer);
    const stops = [stopQueue, stopIds, stopChoices, stopLeaving, stopComingBack];
    return () => {
      for (const stop of stops) stop();
    };
  }

  return {
    get: list.get,
    subscribe: list.subscribe,
    isBusy: saving.isBusy,
    setDraft(text: string): void {
      draft = text;
    },
    hasWords: (): boolean => draft.trim() !== '' || list.get().items.length > 0,
    retry: saving.retry,
    settled: saving.settled,
    named: saving.named,

    /** Call when a view shows the list. Returns a function to call when the view is closed. */
    open(view: ListView): () => void {
      const before = list.view;
      list.view = view;
      list.places += 1;
      saving.retry();
      const stop = watch();
      return () => {
        if (list.view === view) list.view = before;
        list.places -= 1;
        // Changes that couldn't be saved must not be lost with the view.
        saving.retry();
        stop();
        ticking.rest();
      };
    },
    showStored: reading.showStored,
    load: reading.load,
    refresh,
    refreshSharedProgress: ticking.refreshSharedProgress,

    add(text: string): { clientId: string; saved: Promise<boolean> } {
      const { viewer } = layers.get();
      const item: ShownItem = {
        clientId: newKey(),
        text,
        done: false,
        color: ITEM_COLOR,
        createdByEmail: viewer?.email,
        createdByName: viewer?.fullName || viewer?.name || viewer?.email,
      };
      return { clientId: item.clientId, saved: saving.change(addItem(item)) };
    },

    /** An empty or unchanged text is ignored. */
    async reword(before: ShownItem, typed: string): Promise<boolean> {
      const text = typed.trim();
      return !text || text === before.text || saving.reword({ before, text });
    },

    async remove(clientId: string): Promise<void> {
      const item = list.itemOf(clientId);
      if (!item) return;
      await saving.change(removeItem(item));
      // The server ends its reminder: the alerts of this device follow.
      if (item._id && isItemReminded(item._id)) invalidateReminders();
    },

    /** Stores the order on this device, and sends it to the server if an item has moved. */
    arrange(items: readonly ShownItem[], hasMoved: boolean): void {
      state.set({ order: items.map(orderKeyOf) });
      const { id: checklistId } = state.get();
      if (checklistId) void writeOrder(checklistId, list.ownOrder());
      if (hasMoved) void saving.change(putInOrder(items.map(({ clientId }) => clientId)));
    },

    rename: saving.rename,
    toggleItem: (clientId: string, review?: ReviewRights | null) => ticking.toggleItem(clientId, review),
    addPhoto: photos.add,
    removePhoto: photos.remove,

    /** Applies the server's answer to a change of a single item. It lacks photos that no save has sent yet. */
    putItem({ images: _, ...saved }: Partial<ChecklistItem> & { _id: Id }): void {
      const item = layers.get().items.find(({ _id }) => String(_id) === String(saved._id));
      if (!item) return;
      list.accept(patchItem(item.clientId, saved));
      list.endings += 1;
      list.shareItem(item.clientId, saved);
    },

    /** Applies the server's record of the checklist, without its items: they are updated separately. */
    putRecord: (record: Partial<Checklist>): void => list.accept(withRecord(record)),

    /** Changes the completion type, which resets all progress. */
    async changeMode(mode: CompletionMode): Promise<void> {
      const { id: checklistId } = state.get();
      const { revision } = layers.get();
      const answer = await api.updateChecklistCompletionMode(checklistId!, mode, revision);
      list.endings += 1;
      cacheChecklist(answer);
      upsertCachedEntity('checklist', answer);
      list.accept((data) => ({
        ...withRecord(answer)(data),
        mode: answer.completionMode ?? mode,
        revision: answer.completionRevision ?? revision + 1,
        items: withProgress(data.items, new Map(), 'undone'),
      }));
      // The completion type has changed, even if this read fails.
      await reading
        .load()
        .catch((error) => feedback.alert(feedback.t('checklistDetail.errors.refreshFailed'), error));
    },
  };
}

export type ChecklistStore = ReturnType<typeof createChecklistStore>;
