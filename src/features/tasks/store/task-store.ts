import { createListeners } from '@/data/listeners';

/**
 * One open project: its tasks at every depth and the project record.
 *
 * The server's copy and the changes in flight are kept apart, and combined when they are read:
 *
 *   change(apply, send, confirm?)  shows `apply` at once and runs `send`. If that fails, only this change is
 *                                  undone, and the error is thrown on for the screen to show. On success the
 *                                  server's copy gets `apply`, and then what `confirm` makes of the answer.
 *   accept(change)                 writes into the server's copy what is known to be true there, such as an
 *                                  answer or a seen mark.
 *   load()                         loads the project again. Changes in flight stay applied to it.
 *
 * A `Change` is a pure function of the data: see `changes.ts` for the ready ones. If one press sends several
 * requests, each is a change of its own, so that each can fail alone.
 * `getView()` and `subscribe()` serve `useProject(view => …)`, which is how components read it.
 */

import { ifSlow } from '@/data/concurrency/if-slow';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { isOffline } from '@/data/connection/connectivity';
import { hadNoConnection, mayPass, statusOf } from '@/data/connection/failure';
import { createLayers } from '@/data/layers';
import { isLocalId, serverIdOf, subscribeOperationQueue } from '@/data/offline';
import { hasPermissionMetadata } from '@/data/permissions';
import type { Id, Project, Task } from '@/data/records';
import { subscribeChoices } from '@/data/sync';
import { sortTasks, topLevelTasks } from '@/data/tasks';
import { indexTasks, type TaskIndex } from '../rules/task-index';
import { type Change, keepSameRecords, type ProjectData } from './changes';
import { keepClientIds } from './linked-copies';
import { fetchProject, storedProject, withoutRights } from './project-reads';

export type ProjectView = {
  /** "failed": there is no copy of the project, and loading it has failed with `failure`. */
  state: 'loading' | 'ready' | 'failed';
  failure: unknown;
  index: TaskIndex;
  /** Sorted after a load and after a drop. In between a task keeps its place, however it changes. */
  rootTasks: readonly Task[];
  project: Project | null;
};

type Options = {
  /** Shows the stored copy, and asks the server only if there is none. */
  isTrash?: boolean;
  /** Tasks made offline have got their ids from the server. */
  onNewIds?: (ids: ReadonlyMap<Id, Id>) => void;
  /** The project was loaded again: its open notes and checklists may have changed too. */
  onReload?: () => void;
};

const GONE = [403, 404];
/** How long a project that the phone has waits for the server before it can be worked on. */
const PATIENCE_MS = 5000;
const NOTHING: ProjectData = { tasks: [], project: null };

export function createTaskStore(projectId: Id, { isTrash = false, onNewIds, onReload }: Options = {}) {
  const listeners = createListeners();
  const layers = createLayers(NOTHING);
  let state: ProjectView['state'] = 'loading';
  let failure: unknown = null;
  let view: ProjectView | null = null;
  let index = indexTasks([]);
  /** The ranks of the top tasks. Null if they have to be sorted again. */
  let ranks: Map<Id, number> | null = null;
  const loads = onlyLatest();
  /** Whether changes of this project are in the queue. Once they are sent, the project is loaded again. */
  let awaitsQueue = false;
  let hasOpened = false;
  let stopWatching = () => {};

  function publish() {
    view = null;
    listeners.emit();
  }
  layers.subscribe(publish);

  function makeView(): ProjectView {
    const { tasks, project } = layers.get();
    if (index.tasks !== tasks) index = indexTasks(tasks);
    const top = topLevelTasks(tasks);
    if (!ranks) {
      const rootTasks = sortTasks(top);
      ranks = new Map(rootTasks.map(({ _id }, rank) => [String(_id), rank]));
      return { state, failure, index, rootTasks, project };
    }
    const known = ranks;
    const rankOf = ({ _id }: Task) => known.get(String(_id)) ?? -1;
    const placed = top.filter((task) => rankOf(task) >= 0).sort((a, b) => rankOf(a) - rankOf(b));
    const rootTasks = [...placed, ...sortTasks(top.filter((task) => rankOf(task) < 0))];
    return { state, failure, index, rootTasks, project };
  }

  /** Sorts the top tasks again. */
  function arrange() {
    ranks = null;
    publish();
  }

  function show(given: ProjectData, next: ProjectView['state'] = state) {
    const data = isTrash ? withoutRights(given) : given;
    state = next;
    awaitsQueue = data.tasks.some(({ syncStatus }) => syncStatus);
    ranks = null;
    layers.accept((before) => keepSameRecords(before, keepClientIds(before, data)));
  }

  function replaceLocalIds() {
    const news = new Map<Id, Id>();
    for (const { _id } of layers.get().tasks) {
      const known = isLocalId(_id) ? serverIdOf(_id) : _id;
      if (known !== _id) news.set(_id, known);
    }
    if (news.size === 0) return;
    for (const [local, known] of news) ranks?.set(known, ranks.get(local) ?? -1);
    onNewIds?.(news);
    layers.accept((data) => ({ ...data, tasks: data.tasks.map((task) => withNewIds(task, news)) }));
  }

  const hasContent = () => layers.get().tasks.length > 0 || layers.get().project !== null;

  /** Loads the project. Of several loads in flight only the last one counts. */
  async function load(): Promise<void> {
    const isWanted = loads.begin();
    if (state === 'failed') {
      state = 'loading';
      publish();
    }
    try {
      const data = await ifSlow(fetchProject(projectId, isWanted), PATIENCE_MS, (isWaiting) => {
        void showUsable(() => isWaiting() && isWanted());
      });
      if (!isWanted()) return;
      failure = null;
      replaceLocalIds();
      show(data, 'ready');
      if (hasOpened) onReload?.();
    } catch (error) {
      if (!isWanted()) return;
      const isGone = GONE.includes(statusOf(error));
      if (!hadNoConnection(error)) console.error('Görevler yüklenemedi:', error);
      if (!isGone) await showUsable(isWanted);
      if (!isWanted()) return;
      failure = error;
      // The project was deleted, or the user has lost access and must not see it any more.
      if (isGone) show(NOTHING);
      state = hasContent() ? 'ready' : 'failed';
      publish();
    }
  }

  /** Shows the stored copy of the project. Resolves to whether there was one. */
  async function showStored(isWanted: () => boolean, { offline }: { offline: boolean }): Promise<boolean> {
    const stored = await storedProject(projectId);
    if (!stored || !isWanted()) return false;
    const { tasks, project, rights, isComplete } = stored;
    const usable = project && offline ? { ...project, ...rights } : project;
    show({ tasks, project: usable }, isComplete || isTrash ? 'ready' : state);
    return true;
  }

  /** If the server doesn't answer, the stored copy is used with its rights, as without a connection. */
  async function showUsable(isWanted: () => boolean): Promise<void> {
    if (!hasPermissionMetadata(layers.get().project)) await showStored(isWanted, { offline: true });
    if (isWanted() && hasContent()) {
      state = 'ready';
      publish();
    }
  }

  async function open(): Promise<void> {
    stopWatching();
    const stopQueue = subscribeOperationQueue(({ pending, syncing }) => {
      replaceLocalIds();
      if (!awaitsQueue || pending + syncing > 0) return;
      awaitsQueue = false;
      void load();
    });
    // Of a new task that was refused, the project knows nothing until the user has chosen to keep it.
    const stopChoices = subscribeChoices(
      () => void (isOffline() ? showStored(loads.begin(), { offline: true }) : load()),
    );
    stopWatching = () => {
      stopQueue();
      stopChoices();
    };
    const isKnown = await showStored(loads.begin(), { offline: isOffline() });
    if (!isTrash || !isKnown) await load();
    hasOpened = true;
  }

  return {
    projectId,
    open,
    load,
    /** Whether the last load got no answer: what is shown may be old, or missing. */
    lacksAnswer: () => mayPass(failure),
    arrange,
    accept: layers.accept,

    async change<T>(
      apply: Change,
      send: () => Promise<T>,
      confirm?: (answer: T) => Change | null,
    ): Promise<T> {
      const answer = await layers.change(apply, send, confirm);
      awaitsQueue ||= Boolean((answer as { syncStatus?: string } | null)?.syncStatus);
      return answer;
    },

    getView: (): ProjectView => {
      view ??= makeView();
      return view;
    },

    subscribe: listeners.add,

    /** To be called when the screen closes: late answers are ignored then. */
    close() {
      loads.drop();
      stopWatching();
    },
  };
}

export type TaskStore = ReturnType<typeof createTaskStore>;

function withNewIds(task: Task, ids: ReadonlyMap<Id, Id>): Task {
  const { _id, parentId } = task;
  const parent = typeof parentId === 'string' ? ids.get(parentId) : undefined;
  const own = ids.get(_id);
  return own || parent ? { ...task, _id: own ?? _id, parentId: parent ?? parentId } : task;
}
