/**
 * One open checklist, shared by every place that shows it: its own screen, its panel in a task.
 *
 * What the server said and the changes under way are kept apart and joined when read. Changes stay on top of
 * whatever arrives, until the server or the queue has them:
 *
 *   saving    changes of the list: new items, texts, photos, the order. They travel as whole lists.
 *   ticking   each tick travels by itself, with the revisions that it was made on.
 *   photos    files of their own, which name their item.
 *
 * `get()` and `subscribe()` serve `useList(shown => …)`, which is how components read it.
 */
import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { watchComingBack } from '@/data/connection/coming-back';
import { newOperationId, serverIdOf, subscribeItemIds, subscribeOperationQueue } from '@/data/offline';
import type { Checklist, ChecklistItem, CompletionMode, Id } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { subscribeChoices } from '@/data/sync';
import { watchAppState } from '@/platform/app-state';
import { ITEM_COLOR, type ShownItem } from '../rules/item';
import { addItem, putInOrder, removeItem, rewordItem } from '../rules/list-changes';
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
  /** For one that another screen has just asked the server to make. */
  creation?: Promise<Checklist> | null;
};

export function createChecklistStore(
  { id = null, name = '', isTrash = false, origin, creation }: ChecklistSource,
  feedback: Feedback,
  onId: (id: Id) => void = () => undefined,
  onSaved: (id: Id) => void = () => undefined,
) {
  const isNew = !id || !!creation;
  const list = createList({ id, name, isTrash, phase: isNew ? 'ready' : 'loading' });
  const { layers, state } = list;
  const reading = createReading(list, feedback);
  const saving = createSaving(list, feedback, { load: reading.load, origin, creation, onId, onSaved });
  const ticking = createTicking(list, feedback, { load: reading.load, saving });
  const photos = createPhotos(list, feedback, saving);

  const isThis = (recordId: Id) => {
    const own = state.get().id;
    return own !== null && serverIdOf(own) === serverIdOf(recordId);
  };
  const isWaiting = () => !!layers.get().record?.syncStatus;
  /** What stands in the field for a new item. */
  let draft = '';

  function watch(): () => void {
    const stopQueue = subscribeOperationQueue(({ pending, syncing }) => {
      if (pending + syncing > 0 || !isWaiting() || list.catchingUp) return;
      // What was queued has been answered: new items have their ids now.
      list.catchingUp = reading.load().finally(() => {
        list.catchingUp = null;
      });
      list.catchingUp.catch(() => undefined);
    });
    const stopChoices = subscribeChoices((recordId) => {
      if (!isThis(recordId)) return;
      // What was chosen waits for the server. A save that lacks it would take it away again.
      void reading.showStored();
      void reading.load().catch(() => undefined);
    });
    const stopIds = subscribeItemIds((recordId, ids) => {
      if (isThis(recordId)) list.accept((data) => withIds(data, ids));
    });
    // The phone may end the app there: what couldn't be saved joins the queue.
    const stopLeaving = watchAppState((next) => next === 'background' && saving.retry());
    const stopComingBack = watchComingBack(() => {
      saving.retry();
      // The server doesn't know the stand-in for a list that is being made.
      if (!creation || layers.get().record) void reading.load().catch(() => undefined);
    });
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

    /** Begins to show the list in a view. Returns a function that ends it. */
    open(view: ListView): () => void {
      const before = list.view;
      list.view = view;
      list.places += 1;
      saving.retry();
      const stop = watch();
      return () => {
        if (list.view === view) list.view = before;
        list.places -= 1;
        // What has failed on the screen must not go with it.
        saving.retry();
        stop();
        ticking.rest();
      };
    },
    showStored: reading.showStored,
    load: reading.load,
    refreshSharedProgress: ticking.refreshSharedProgress,

    add(text: string): { clientId: string; saved: Promise<boolean> } {
      const { viewer } = layers.get();
      const item: ShownItem = {
        clientId: newOperationId(),
        text,
        done: false,
        color: ITEM_COLOR,
        createdByEmail: viewer?.email,
        createdByName: viewer?.fullName || viewer?.name || viewer?.email,
      };
      return { clientId: item.clientId, saved: saving.change(addItem(item)) };
    },

    /** An empty text, or the same, changes nothing. */
    async reword(clientId: string, text: string): Promise<boolean> {
      const item = list.itemOf(clientId);
      const trimmed = text.trim();
      return !item || !trimmed || trimmed === item.text || saving.change(rewordItem(item, trimmed));
    },

    remove(clientId: string): void {
      const item = list.itemOf(clientId);
      if (item) void saving.change(removeItem(item));
    },

    /** Remembers the order on this device, and gives it to everyone if an item has moved. */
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

    /** What the server said about an item that was changed by itself. */
    putItem(saved: Partial<ChecklistItem> & { _id: Id }): void {
      const item = layers.get().items.find(({ _id }) => String(_id) === String(saved._id));
      if (!item) return;
      list.accept(patchItem(item.clientId, saved));
      list.endings += 1;
      list.shareItem(item.clientId, saved);
    },

    /** What the server said about the checklist itself. Its items are kept up to date by themselves. */
    putRecord: (record: Partial<Checklist>): void => list.accept(withRecord(record)),

    /** Starts over with empty progress. */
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
      // The change holds, whatever becomes of the reading.
      await reading
        .load()
        .catch((error) => feedback.alert(feedback.t('checklistDetail.errors.refreshFailed'), error));
    },
  };
}

export type ChecklistStore = ReturnType<typeof createChecklistStore>;
