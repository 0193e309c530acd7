import { api } from '@/data/api';
import { isOffline } from '@/data/connection/connectivity';
import { codeOf, hadNoConnection, statusOf } from '@/data/connection/failure';
import type { CONTENT_FIELDS } from '@/data/content-fields';
import { untilLeft } from '@/data/http';
import { referenceId } from '@/data/identity';
import { localIdOf, newKey } from '@/data/offline';
import type { Checklist, Id } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { createSaves, type Save } from '@/data/saves';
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

/** A list to build on: as the server has it, or as a save will leave it, with the changes that it has. */
type Known = {
  /** A new list has its local id. */
  id: Id;
  name: string;
  items: readonly ShownItem[];
  has: readonly Waiting[];
  /** What a save is based on: a newer list may be read before its answer comes. */
  revision?: number;
};
type ListSave = Save<Checklist> & Omit<Known, 'id'>;

/** Somebody else has changed the list meanwhile. */
const CONFLICT = 'REVISION_CONFLICT';
const MOST_TRIES = 6;
/** How long to wait for the queue to send a new item. */
const LONGEST_WAIT_MS = 15_000;

const bodyOf = (items: readonly ShownItem[]) => serializeItems(activeItems(items)) as Checklist['items'];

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
  /** A new list has got a name that no save has yet. */
  let wantsName = false;
  let workspaceId = origin?.workspaceId;
  /** The list as another screen is creating it. */
  let creating: Known | null =
    creation && creationKey
      ? { id: localIdOf('checklist', creationKey), name: state.get().name, items: [], has: [] }
      : null;
  /**
   * Somebody else was first to create the task's checklist. The items typed here go into theirs, but a save without its
   * items would delete them: until these are known, the device keeps those from here as a list of their own.
   */
  let isTheirs = false;
  const isUnread = () => isTheirs && layers.server().record?.__v === undefined;
  const made = creation?.then((record) => {
    creating = null;
    isTheirs = !record.items;
    if (isTheirs) {
      const ours = layers.server().record;
      workspaceId = referenceId(ours?.workspaceId);
      state.set({ name: ours?.fileName ?? '' });
    }
    setRecord(record);
    void saves.backUp();
  });
  made?.catch(() => {
    creating = null;
  });

  /** Whether a refused save joins the queue: only if no place shows the list any more. */
  const keepAfter = (failure: Error) => list.places === 0 && codeOf(failure) !== CONFLICT;

  function takeIn(answer: Checklist, { name, items, has }: ListSave): void {
    // Else the list could open again without these changes, and the next save would undo them.
    if (!session.signIn.isOver) cacheChecklist(answer);
    list.accept((before) => mergeSaved(before, answer, activeItems(items)));
    const { id, order } = state.get();
    if (id && order.length > 0) void writeOrder(id, list.ownOrder());
    list.endings += 1;
    if (id) onSaved(id);
    wantsName &&= state.get().name !== name;
    confirm(has);
  }

  function newList(): ListSave {
    const { items, mode } = layers.get();
    const { name } = state.get();
    const fields = {
      fileName: name,
      color: ITEM_COLOR,
      assignees: [],
      items: bodyOf(items),
      images: [],
      completionMode: mode,
      ...(origin?.projectId ? { projectId: origin.projectId } : {}),
      ...(origin?.projectId && origin.taskId ? { taskId: origin.taskId } : {}),
    } satisfies Record<(typeof CONTENT_FIELDS.checklist)[number], unknown> & Partial<Checklist>;
    return {
      id: null,
      name,
      items,
      has: [...waiting],
      request: (saving) => api.createChecklist(fields, workspaceId, saving),
    };
  }

  const create = (): Promise<void> =>
    saves.send(newList(), { keepAfter }, (answer, sent) => {
      const { viewer } = layers.get();
      setRecord({
        ...answer,
        isOwnedByMe: true,
        accessSource: answer.accessSource ?? 'owner',
        ownerEmail: answer.ownerEmail || answer.createdByEmail || viewer?.email,
      });
      takeIn(layers.get().record!, sent);
      if (!session.signIn.isOver) list.share();
      feedback.toast(feedback.t('checklistDetail.saved.title'), feedback.t('checklistDetail.saved.created'));
    });

  function setRecord(record: Checklist): void {
    list.accept((before) => ({ ...before, record }));
    state.set({ id: record._id });
    onId(record._id);
  }

  async function rename(fileName: string): Promise<void> {
    wantsName = false;
    const base = layers.get().record ?? undefined;
    const answer = await api.updateChecklist(state.get().id!, { fileName }, { session, keepAfter, base });
    list.accept(withRecord({ ...answer, fileName: answer.fileName || fileName }));
    list.endings += 1;
  }

  /**
   * Sends the newest list with the changes of this device applied. Disputed texts follow in a save of their own.
   */
  async function persistItems(): Promise<void> {
    await made;
    if (isUnread()) await load();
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
      if (list.isSaved(items) && !wantsName && !saves.inFlight()) {
        confirm(agreed);
        if (disputed.length === 0 || (await sendDisputed(disputed))) return;
        keepBeside(disputed);
        continue;
      }
      try {
        return await saves.send(withChanges(server(), agreed), { keepAfter: isKept }, takeIn);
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

  /**
   * Whether somebody else has changed a text too. If its item was deleted elsewhere, an earlier text may have made a new
   * one in its place: from then on, the entry names that one.
   */
  function isContested(items: readonly ShownItem[], entry: Waiting): boolean {
    if (!entry.rewording) return false;
    const { before, text } = entry.rewording;
    const after = entry.change(items);
    const changed = items.find((item, place) => item !== after[place]);
    if (changed) entry.rewording = { before: { ...before, clientId: changed.clientId }, text };
    return isDisputed(items, entry.rewording);
  }

  /** The newest list with all waiting changes but the disputed texts. */
  function sortOut() {
    let { items } = layers.server();
    const agreed: Waiting[] = [];
    const disputed: Waiting[] = [];
    for (const entry of waiting) {
      if (isContested(items, entry)) {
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
    try {
      const save = withChanges(server(), disputed, true);
      await saves.send(save, { keepAfter: () => true }, takeIn);
      return true;
    } catch (error) {
      if (codeOf(error) !== CONFLICT) throw error;
      return false;
    }
  }

  function server(): Known {
    const { items, record } = layers.server();
    return { id: state.get().id!, name: record?.fileName ?? '', items, has: [], revision: record?.__v };
  }

  /** A name that was typed while the list was being created. */
  const newName = ({ name }: Known) =>
    wantsName && state.get().name !== name ? state.get().name : undefined;

  /** A save of these changes. With `isAsked`, its base has the texts that the person saw. */
  function withChanges(known: Known, has: readonly Waiting[], isAsked = false): ListSave {
    const { id, items, revision } = known;
    const fileName = newName(known);
    const rewordings = has.flatMap(({ rewording }) => rewording ?? []).toReversed();
    const seen = new Map(rewordings.map(({ before }) => [before.clientId, before.text]));
    const before = items.map((item) => ({ ...item, text: seen.get(item.clientId) ?? item.text }));
    const after = has.reduce((present, { change }) => change(present), items);
    const body = { items: bodyOf(after), baseRevision: isAsked ? 0 : revision, fileName };
    // The stored copy may have more items. As a base, it would make them look deleted here.
    const base = { items: bodyOf(isAsked ? before : items) };
    return {
      id,
      name: fileName ?? known.name,
      items: after,
      has,
      revision,
      request: (saving) => api.updateChecklist(id, body, { ...saving, base }),
    };
  }

  /** What no save has yet. */
  function next(): ListSave | null {
    const isKnown = state.get().id !== null && !isUnread();
    const known = saves.inFlight() ?? creating ?? (isKnown ? server() : null);
    if (!known) return hasWork() ? newList() : null;
    const fresh = [...waiting].filter((entry) => !known.has.includes(entry));
    if (fresh.length === 0 && newName(known) === undefined) return null;
    const isAsked = fresh.some((entry) => isContested(known.items, entry));
    return withChanges(known, fresh, isAsked);
  }

  const saves = createSaves<Checklist, ListSave>('checklist', session, next);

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
    // The right to edit may be gone: the page then takes no more items.
    if (statusOf(error) === 403 && state.get().id) void load().catch(() => undefined);
    const refused = tried.filter((entry) => entry.refused && waiting.has(entry));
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

  /** The server may have a save without an answer, so what was taken back since must be so there too. */
  const hasWork = () => waiting.size > 0 || wantsName || saves.inFlight() !== null;

  async function run(): Promise<boolean> {
    // Changes made at the same moment are saved together.
    await null;
    try {
      while (hasWork()) {
        tried = [...waiting];
        const wasShown = list.places > 0;
        try {
          await persistItems();
        } catch (error) {
          fail(error);
          // Goes on if there are new changes that haven't been tried yet, or if the list was closed meanwhile: from
          // then on, the queue takes what is refused.
          const isClosed = wasShown && list.places === 0;
          if (!isClosed && [...waiting].every((entry) => tried.includes(entry))) return false;
        }
      }
      return true;
    } finally {
      running = null;
      void saves.backUp();
    }
  }

  function save(): Promise<boolean> {
    void saves.backUp();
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
      wantsName = true;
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
