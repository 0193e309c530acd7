import { createListeners } from '@/data/listeners';

/**
 * One open project: its tasks at every depth and the project record.
 *
 * What the server said and the changes under way are kept apart and joined when read. So:
 *
 *   change(lay, send, confirm?)  shows `lay` at once and runs `send`. If that fails, the layer goes and
 *                                the error is thrown on: the screen only has to say it. On success `lay`,
 *                                and over it what `confirm` makes of the answer, go into the server's copy.
 *   accept(change)               writes into the server's copy what is known to hold: an answer, a seen mark.
 *   load()                       reads the project anew. Layers stay above whatever arrives.
 *
 * A layer is a `Change`, a pure function of the data: see `changes.ts` for the ready ones. Several
 * requests of one press are several layers, so that each comes and goes with its own.
 * `getView()` and `subscribe()` serve `useProject(view => …)`, which is how components read it.
 */

import { onlyLatest } from '@/data/concurrency/only-latest';
import { isOffline } from '@/data/connection/connectivity';
import { NoAnswer } from '@/data/connection/exchange';
import { statusOf } from '@/data/connection/failure';
import { createLayers } from '@/data/layers';
import { isLocalId, serverIdOf, subscribeOperationQueue } from '@/data/offline';
import { hasPermissionMetadata } from '@/data/permissions';
import type { Id, Project, Task } from '@/data/records';
import { sortTasks, topLevelTasks } from '@/data/tasks';
import { indexTasks, type TaskIndex } from '../rules/task-index';
import { type Change, keepSameRecords, type ProjectData } from './changes';
import { keepClientIds } from './linked-copies';
import { fetchProject, storedProject } from './project-reads';

export type ProjectView = {
  /** "failed": nothing of the project is known, and asking the server brought nothing but `failure`. */
  state: 'loading' | 'ready' | 'failed';
  failure: unknown;
  index: TaskIndex;
  /** Sorted when loaded and after a drop. In between a task keeps its place, whatever becomes of it. */
  rootTasks: readonly Task[];
  project: Project | null;
};

type Options = {
  /** Trash mode shows what the phone has and asks the server only for what it lacks. */
  isTrash?: boolean;
  /** Tasks made offline have got their ids from the server. */
  onNewIds?: (ids: ReadonlyMap<Id, Id>) => void;
  /** The project was read again after it had opened: what lies in it may have changed too. */
  onReload?: () => void;
};

const GONE = [403, 404];
const NOTHING: ProjectData = { tasks: [], project: null };

export function createTaskStore(projectId: Id, { isTrash = false, onNewIds, onReload }: Options = {}) {
  const listeners = createListeners();
  /** The ids that tasks made offline had at first. */
  const firstIds = new Map<Id, Id>();
  const layers = createLayers(NOTHING);
  let state: ProjectView['state'] = 'loading';
  let failure: unknown = null;
  let view: ProjectView | null = null;
  let index = indexTasks([]);
  /** The order of the top tasks; none while it has to be found anew. */
  let ranks: Map<Id, number> | null = null;
  const loads = onlyLatest();
  /** Changes to this project wait in the queue: once they are through, the server has more to tell. */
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

  /** Puts the top tasks into their right order. */
  function arrange() {
    ranks = null;
    publish();
  }

  function show(data: ProjectData, next: ProjectView['state'] = state) {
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
    for (const [local, known] of news) {
      firstIds.set(known, local);
      ranks?.set(known, ranks.get(local) ?? -1);
    }
    onNewIds?.(news);
    layers.accept((data) => ({ ...data, tasks: data.tasks.map((task) => withNewIds(task, news)) }));
  }

  /** Reads the project anew. Of several reads under way only the last one counts. */
  async function load(): Promise<void> {
    const isWanted = loads.begin();
    if (state === 'failed') {
      state = 'loading';
      publish();
    }
    try {
      const data = await fetchProject(projectId, isWanted);
      if (!isWanted()) return;
      replaceLocalIds();
      show(data, 'ready');
      if (hasOpened) onReload?.();
    } catch (error) {
      if (!isWanted()) return;
      const isGone = GONE.includes(statusOf(error));
      if (!isOffline() && !(error instanceof NoAnswer)) console.error('Görevler yüklenemedi:', error);
      // A server in trouble says no more than none.
      if (!isGone && !hasPermissionMetadata(layers.get().project)) {
        await showStored(isWanted, { offline: true });
      }
      if (!isWanted()) return;
      failure = error;
      // Deleted, or out of this user's reach: what was shown of it is no longer theirs to see.
      if (isGone) show(NOTHING);
      const { tasks, project } = layers.get();
      state = tasks.length > 0 || project ? 'ready' : 'failed';
      publish();
    }
  }

  /** Shows what the phone has of the project, and tells whether that is anything. */
  async function showStored(isWanted: () => boolean, { offline }: { offline: boolean }): Promise<boolean> {
    const stored = await storedProject(projectId, { allowStale: offline });
    if (!stored || !isWanted()) return false;
    const { tasks, project, rights, isComplete } = stored;
    const usable = project && offline ? { ...project, ...rights } : project;
    show({ tasks, project: usable }, isComplete || isTrash ? 'ready' : state);
    return true;
  }

  async function open(): Promise<void> {
    stopWatching();
    stopWatching = subscribeOperationQueue(({ pending, syncing }) => {
      replaceLocalIds();
      if (!awaitsQueue || pending + syncing > 0) return;
      awaitsQueue = false;
      void load();
    });
    const isKnown = await showStored(loads.begin(), { offline: isOffline() });
    if (!isTrash || !isKnown) await load();
    hasOpened = true;
  }

  return {
    projectId,
    open,
    load,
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

    /** What names a task's row for as long as the screen lives, whatever id the task gets. */
    keyOf: (id: Id): string => firstIds.get(id) ?? id,

    /** For a screen that goes: late answers change nothing any more. */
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
