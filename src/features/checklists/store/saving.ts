import { api } from '@/data/api';
import { isOffline } from '@/data/connection/connectivity';
import { codeOf, hadNoConnection } from '@/data/connection/failure';
import type { CONTENT_FIELDS } from '@/data/content-fields';
import { ApiError, untilLeft } from '@/data/http';
import { localIdOf, newKey, release } from '@/data/offline';
import type { Checklist, Id } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { currentSession } from '@/data/session';
import { after } from '@/platform/clock';
import { ITEM_COLOR, type ShownItem, serializeItems } from '../rules/item';
import { isDisputed, type ListChange, type Rewording, rewordItem, writeBeside } from '../rules/list-changes';
import { mergeSaved, withRecord } from '../rules/list-data';
import { activeItems, type List } from './list';
import { writeOrder } from './stored-order';
import type { Feedback } from './views';

/** Where a new checklist belongs. */
export type Origin = { workspaceId?: Id; projectId?: Id; taskId?: Id };

type Options = {
  load: () => Promise<void>;
  /** For a checklist that is created here. */
  origin?: Origin;
  /** For a checklist that another screen is creating. */
  creation?: Promise<Checklist> | null;
  creationKey?: string;
  onId: (id: Id) => void;
  onSaved: (id: Id) => void;
};

type Waiting = {
  change: ListChange;
  rewording?: Rewording;
  taken: () => void;
  /** For a change that is undone if its save fails. `say` is the key of the error text. */
  refused?: { say: 'imageRemoveFailed'; reject: (error: unknown) => void };
};

type InFlight = {
  id: Id;
  name: string;
  items: readonly ShownItem[];
  has: readonly Waiting[];
  /** What the save is based on: a newer list may be read before its answer comes. */
  revision?: number;
};

/** Somebody else has changed the list meanwhile. */
const CONFLICT = 'REVISION_CONFLICT';
const MOST_TRIES = 6;
/** How long to wait for the queue to send a new item. */
const LONGEST_WAIT_MS = 15_000;

const bodyOf = (items: readonly ShownItem[]) => serializeItems(items) as Checklist['items'];

/**
 * Saves the list, one save after the other. A change stays applied on top of newer copies until a save that
 * includes it has succeeded. After a failed save, the change is part of the next one.
 */
export function createSaving(
  list: List,
  feedback: Feedback,
  { load, origin, creation, creationKey, onId, onSaved }: Options,
) {
  const { layers, state } = list;
  const session = currentSession();
  const waiting = new Set<Waiting>();
  /** The changes that the last try was to save. */
  let tried: readonly Waiting[] = [];
  let running: Promise<boolean> | null = null;
  let wantsCreation = false;
  /**
   * The list as the save in flight leaves it, with the changes that it has. A new list has its local id until the
   * server has named it.
   */
  let inFlight: InFlight | null =
    creation && creationKey
      ? { id: localIdOf('checklist', creationKey), name: state.get().name, items: [], has: [] }
      : null;
  /** The key of the next save, once the device keeps what that will send. */
  let nextKey: string | null = null;
  /**
   * Set if somebody else was first to create the task's checklist: the items typed here go into the existing
   * one. The items that it has must be loaded first, or the save would delete them.
   */
  let isUnread = false;
  const made = creation?.then((record) => {
    isUnread = !record.items;
    inFlight = null;
    setRecord(record);
  });
  made?.catch(() => {
    inFlight = null;
  });

  /** Whether a refused save joins the queue: only if no place shows the list any more. */
  const keepAfter = (failure: Error) => list.places === 0 && codeOf(failure) !== CONFLICT;

  function takeIn(answer: Checklist, sent: ReturnType<typeof activeItems>): void {
    // Else the list could open again without these changes, and the next save would undo them.
    if (!session.signIn.isOver) cacheChecklist(answer);
    list.accept((before) => mergeSaved(before, answer, sent));
    const { id, order } = state.get();
    if (id && order.length > 0) void writeOrder(id, list.ownOrder());
    list.endings += 1;
    inFlight = null;
    if (id) onSaved(id);
  }

  /** A new list as it was first sent. Retries send exactly this: anything else could create a second list. */
  let begun: ReturnType<typeof begin> | null = null;

  function newFields() {
    const { items, mode } = layers.get();
    return {
      fileName: state.get().name,
      color: ITEM_COLOR,
      assignees: [],
      items: bodyOf(activeItems(items)),
      images: [],
      completionMode: mode,
      ...(origin?.projectId ? { projectId: origin.projectId } : {}),
      ...(origin?.projectId && origin.taskId ? { taskId: origin.taskId } : {}),
    } satisfies Record<(typeof CONTENT_FIELDS.checklist)[number], unknown> & Partial<Checklist>;
  }

  function begin() {
    const sent = activeItems(layers.get().items);
    const { name } = state.get();
    return { name, sent, has: [...waiting], fields: newFields(), idempotencyKey: takeKey() };
  }

  async function create(): Promise<void> {
    begun ??= begin();
    const { name, sent, has, fields, idempotencyKey } = begun;
    inFlight = { id: localIdOf('checklist', idempotencyKey), name, items: sent, has };
    const onMade = (answer: unknown) => {
      inFlight = { id: (answer as Checklist)._id, name, items: sent, has };
      return keep();
    };
    const saving = { session, keepAfter, idempotencyKey, onMade, onRefused };
    const answer = await api.createChecklist(fields, origin?.workspaceId, saving).catch((error) => {
      if (begun) {
        // Before what was changed since.
        forgetKept();
        api.createChecklist(fields, origin?.workspaceId, { ...saving, isToCome: true }).catch(() => {});
      }
      throw error;
    });
    begun = null;
    const { viewer } = layers.get();
    wantsCreation = false;
    setRecord({
      ...answer,
      isOwnedByMe: true,
      accessSource: answer.accessSource ?? 'owner',
      ownerEmail: answer.ownerEmail || answer.createdByEmail || viewer?.email,
    });
    takeIn(layers.get().record!, sent);
    if (!session.signIn.isOver) list.share();
    feedback.toast(feedback.t('checklistDetail.saved.title'), feedback.t('checklistDetail.saved.created'));
    const later = state.get().name;
    if (later === name) return;
    void keep();
    await rename(later);
  }

  function setRecord(record: Checklist): void {
    list.accept((before) => ({ ...before, record }));
    state.set({ id: record._id });
    if (inFlight) inFlight = { ...inFlight, id: record._id };
    onId(record._id);
  }

  async function rename(fileName: string): Promise<void> {
    const base = layers.get().record ?? undefined;
    const answer = await api.updateChecklist(state.get().id!, { fileName }, { session, keepAfter, base });
    list.accept(withRecord({ ...answer, fileName: answer.fileName || fileName }));
    list.endings += 1;
  }

  /**
   * Sends the newest list with the changes of this device applied. Disputed texts follow in a save of their own.
   * Returns the changes that were saved: they must not be applied again to a newer list.
   */
  async function persistItems(): Promise<readonly Waiting[]> {
    await made;
    if (isUnread) await load();
    isUnread = false;
    // Items that were added after a new list was first sent are saved right after it.
    if (!state.get().id) await create();
    // New items that the queue has sent get their ids from this read.
    await (list.catchingUp && untilLeft(list.catchingUp).catch(() => undefined));
    // If the newer list can't be loaded, the save joins the queue, which merges the two.
    let canMerge = true;
    const isKept = (failure: Error) => !canMerge || keepAfter(failure);
    for (let tries = 1; ; tries += 1) {
      tried = [...waiting];
      const { items, agreed, disputed } = sortOut();
      if (list.isSaved(items)) {
        if (disputed.length === 0 || (await sendDisputed(disputed))) return tried;
        keepBeside(disputed);
        continue;
      }
      const { record } = layers.get();
      const sent = activeItems(items);
      const revision = record?.__v;
      const body = { items: bodyOf(sent), baseRevision: revision };
      // The stored copy may have more items. As a base, it would make them look deleted here.
      const base = { items: bodyOf(activeItems(layers.server().items)) };
      inFlight = { id: state.get().id!, name: state.get().name, items: sent, has: agreed, revision };
      try {
        const saving = { session, keepAfter: isKept, base, idempotencyKey: takeKey(), onRefused };
        // This save replaces what was kept with its key, which had the disputed texts too.
        void keep();
        takeIn(await api.updateChecklist(state.get().id!, body, saving), sent);
        return agreed;
      } catch (error) {
        if (codeOf(error) !== CONFLICT || tries === MOST_TRIES) throw error;
        canMerge = await loadNewer();
      }
    }
  }

  /**
   * Loads the list that others have changed. False if that can't be done now, or after the sign-out. If the list
   * isn't shown any more, nobody would try again: then it is false after any failure.
   */
  async function loadNewer(): Promise<boolean> {
    if (session.hasEnded) return false;
    try {
      await untilLeft(session.untilEnd(load()));
      return true;
    } catch (failure) {
      if (hadNoConnection(failure) || session.hasEnded || list.places === 0) return false;
      throw failure;
    }
  }

  /** The newest list with all waiting changes but the disputed texts. */
  function sortOut() {
    let { items } = layers.server();
    const agreed: Waiting[] = [];
    const disputed: Waiting[] = [];
    for (const entry of waiting) {
      if (entry.rewording && isDisputed(items, entry.rewording)) {
        disputed.push(entry);
        continue;
      }
      agreed.push(entry);
      items = entry.change(items);
    }
    return { items, agreed, disputed };
  }

  /**
   * Sends texts that somebody else has changed too, on the oldest revision: so the server refuses them, they join
   * the queue, and the person is asked which version to keep. False if there is no queue, as in a browser's second
   * window.
   */
  async function sendDisputed(disputed: readonly Waiting[]): Promise<boolean> {
    const theirs = activeItems(layers.server().items);
    const { sent, base } = written(theirs, disputed);
    const body = { items: bodyOf(sent), baseRevision: 0 };
    const id = state.get().id!;
    inFlight = { id, name: state.get().name, items: sent, has: tried };
    try {
      const saving = { session, keepAfter: () => true, base, idempotencyKey: takeKey(), onRefused };
      takeIn(await api.updateChecklist(id, body, saving), sent);
      return true;
    } catch (error) {
      if (codeOf(error) !== CONFLICT) throw error;
      return false;
    }
  }

  /** A list with these changes, and as it was for the person who made them: with the texts that they saw. */
  function written(items: readonly ShownItem[], entries: readonly Waiting[]) {
    const rewordings = entries.flatMap(({ rewording }) => rewording ?? []).toReversed();
    const seen = new Map(rewordings.map(({ before }) => [before.clientId, before.text]));
    const before = items.map((item) => ({ ...item, text: seen.get(item.clientId) ?? item.text }));
    const sent = activeItems(entries.reduce((present, { change }) => change(present), items));
    return { sent, base: { items: bodyOf(before) } };
  }

  function takeKey(): string {
    const key = nextKey ?? newKey();
    nextKey = null;
    return key;
  }

  /** Keeps the changes that no save has yet, since the page may end before the next one. */
  async function keep(): Promise<void> {
    const { id: ownId, name } = state.get();
    const { items: all, record } = layers.server();
    const present = { name, items: activeItems(all), has: [], revision: record?.__v };
    const before: InFlight | null = inFlight ?? (ownId ? { ...present, id: ownId } : null);
    if (isUnread) return;
    if (!before && hasWork()) {
      nextKey ??= newKey();
      const saving = { session, idempotencyKey: nextKey, isToCome: true };
      // Without a workspace, the save itself tells of that.
      await api.createChecklist(newFields(), origin?.workspaceId, saving).catch(() => {});
      return;
    }
    const fresh = [...waiting].filter((entry) => !before?.has.includes(entry));
    // Once the list exists, each new name is saved by itself.
    const isRenamed = !ownId && name !== before?.name;
    if (!before || (fresh.length === 0 && !isRenamed)) {
      forgetKept();
      return;
    }
    const { sent, base } = written(before.items, fresh);
    const isAsked = fresh.some(({ rewording }) => rewording && isDisputed(before.items, rewording));
    const body = {
      items: bodyOf(sent),
      baseRevision: isAsked ? 0 : before.revision,
      ...(isRenamed ? { fileName: name } : {}),
    };
    nextKey ??= newKey();
    await api.updateChecklist(before.id, body, { session, base, idempotencyKey: nextKey, isToCome: true });
  }

  /** What a refused save had is kept for the next one before the device forgets that save. */
  function onRefused(failure: unknown): Promise<void> {
    if (failure instanceof ApiError) begun = null;
    if (!begun) inFlight = null;
    return keep();
  }

  function forgetKept(): void {
    if (nextKey) void release(nextKey);
    nextKey = null;
  }

  function confirm(saved: readonly Waiting[]): void {
    for (const entry of saved) {
      waiting.delete(entry);
      entry.taken();
    }
  }

  /** Where nobody can be asked, both texts stay: this one in a new item. */
  function keepBeside(disputed: readonly Waiting[]): void {
    const key = newKey();
    for (const entry of disputed) {
      entry.change = writeBeside(entry.rewording!, key);
      entry.rewording = undefined;
    }
    feedback.toast(
      feedback.t('checklistDetail.bothTexts.title'),
      feedback.t('checklistDetail.bothTexts.message'),
    );
  }

  function fail(error: unknown): void {
    list.endings += 1;
    const refused = tried.filter((entry) => entry.refused);
    for (const entry of refused) {
      waiting.delete(entry);
      entry.refused!.reject(error);
    }
    if (codeOf(error) === 'LINKED_RESOURCE_LIMIT') {
      feedback.alert(feedback.t('taskLinks.limit.title'), feedback.t('taskLinks.limit.checklist'));
    } else {
      const title = refused[0]?.refused?.say ?? (state.get().id ? 'updateFailed' : 'saveFailed');
      feedback.alert(feedback.t(`checklistDetail.errors.${title}`), error);
    }
  }

  const hasWork = () => waiting.size > 0 || wantsCreation;

  async function run(): Promise<boolean> {
    // Changes made at the same moment are saved together.
    await null;
    try {
      while (hasWork()) {
        tried = [...waiting];
        const wasShown = list.places > 0;
        let saved: readonly Waiting[];
        try {
          saved = await persistItems();
        } catch (error) {
          fail(error);
          // Goes on if there are new changes that haven't been tried yet, or if the list was closed meanwhile: from
          // then on, the queue takes what is refused.
          const isClosed = wasShown && list.places === 0;
          if (!isClosed && [...waiting].every((entry) => tried.includes(entry))) return false;
          continue;
        }
        confirm(saved);
      }
      return true;
    } finally {
      running = null;
      if (!begun) inFlight = null;
      void keep();
    }
  }

  function save(): Promise<boolean> {
    void keep();
    running ??= run();
    return running;
  }

  /** Shows a change of the list at once, and saves it. */
  async function make(
    change: ListChange,
    { refusal, rewording }: { refusal?: 'imageRemoveFailed'; rewording?: Rewording } = {},
  ): Promise<boolean> {
    const before = layers.get();
    if (change(before.items) === before.items) return true;
    const send = () =>
      new Promise<void>((taken, reject) =>
        waiting.add({ change, rewording, taken, refused: refusal ? { say: refusal, reject } : undefined }),
      );
    // After the save, the server's copy has the change already.
    const confirm = () => () => layers.server();
    layers.change((data) => ({ ...data, items: change(data.items) }), send, confirm).catch(() => undefined);
    return save();
  }

  return {
    /**
     * Shows a change of the list at once, and saves it. Resolves to whether the server or the queue has it.
     * After a failure the change stays, and is part of the next save. With `refusal`, the key of an error
     * text, the change is undone instead.
     */
    change: (change: ListChange, refusal?: 'imageRemoveFailed'): Promise<boolean> =>
      make(change, { refusal }),

    /** Like `change`, for a new text. */
    reword: (rewording: Rewording): Promise<boolean> => make(rewordItem(rewording), { rewording }),

    /** Renames the checklist. A checklist that isn't saved yet is created by this. */
    async rename(fileName: string): Promise<void> {
      if (state.get().id) return rename(fileName);
      state.set({ name: fileName });
      wantsCreation = true;
      await save();
    },

    isBusy: (): boolean => running !== null || hasWork(),
    /** Tries again what has failed before. */
    retry: (): void => void (hasWork() && save()),

    settled: async (): Promise<void> => void (await running),
    /** Waits for the id of a checklist that another screen is creating. */
    named: async (): Promise<void> => void (await made?.catch(() => undefined)),

    /** Waits for the server's id of an item; null if the item can't get one now. */
    async idOf(clientId: string): Promise<Id | null> {
      const present = () => list.itemOf(clientId)?._id ?? null;
      if (present() || isOffline()) return present();
      await running;
      if (present() || !layers.get().record?.syncStatus) return present();
      return new Promise((resolve) => {
        const finish = () => {
          stopWatching();
          stopWaiting();
          resolve(present());
        };
        const stopWatching = layers.subscribe(() => present() && finish());
        const stopWaiting = after(LONGEST_WAIT_MS, finish);
      });
    },
  };
}

export type Saving = ReturnType<typeof createSaving>;
