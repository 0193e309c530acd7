import { watchComingBack } from '@/data/connection/coming-back';
import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { perSignIn } from '@/data/session';
import { watchAppState } from '@/platform/app-state';
import { type ChecklistSource, type ChecklistStore, createChecklistStore } from './checklist-store';
import type { Feedback, ListView } from './views';

/** `ids` are all ids that the checklist has had, such as a temporary one while it was being created. */
type OpenList = { store: ChecklistStore; ids: Set<Id>; users: number };

/** The lists of each sign-in that are shown somewhere, or that still have something to save. */
const listsNow = perSignIn(() => new Set<OpenList>());

watchComingBack(() => saveLeft(listsNow()));
// A browser may end the page while a list that was closed is still being saved.
watchAppState((state) => state === 'background' && saveLeft(listsNow()));

/** Tries again to save lists that were closed with unsaved changes. Lists that are shown do so themselves. */
function saveLeft(lists: Set<OpenList>): void {
  for (const list of lists) {
    if (list.users > 0 || !list.store.isBusy()) continue;
    list.store.retry();
    void list.store.settled().then(() => dropUnused(lists, list));
  }
}

function dropUnused(lists: Set<OpenList>, list: OpenList): void {
  if (list.users === 0 && !list.store.isBusy()) lists.delete(list);
}

function find(id: Id): OpenList | undefined {
  const wanted = serverIdOf(id);
  return [...listsNow()].find(({ ids }) => [...ids].some((known) => serverIdOf(known) === wanted));
}

/** The store shared by all places that show a checklist. A checklist opened from the trash gets its own. */
export function checklistStore(source: ChecklistSource, feedback: Feedback): ChecklistStore {
  const known = source.id && !source.isTrash ? find(source.id) : undefined;
  if (known) return known.store;
  const ids = new Set<Id>(source.id && !source.isTrash ? [source.id] : []);
  const lists = listsNow();
  // If somebody else was first to create the task's checklist, the items typed here are saved into theirs.
  // Theirs may be open too, in another store, which must load these items.
  const tellOthers = (id: Id) => {
    for (const other of lists) {
      if (other.store !== store && other.ids.has(id)) void other.store.load().catch(() => undefined);
    }
  };
  const store = createChecklistStore(source, feedback, (id) => ids.add(id), tellOthers);
  lists.add({ store, ids, users: 0 });
  return store;
}

/** Call when a view shows a list. Returns a function to call when the view is closed. */
export function showList(store: ChecklistStore, view: ListView): () => void {
  const lists = listsNow();
  const list = [...lists].find((each) => each.store === store);
  const close = store.open(view);
  if (list) list.users += 1;
  return () => {
    close();
    if (!list) return;
    list.users -= 1;
    // What is typed in the view's fields is saved after this, as they close.
    void Promise.resolve()
      .then(store.settled)
      .then(() => dropUnused(lists, list));
  };
}

/** The open list with that id, for a screen that changes one of its items. */
export const openList = (id: Id): ChecklistStore | undefined => find(id)?.store;

/** Waits until a list that was opened during its creation is also known by the id that the server gave it. */
export const ownIdKnown = async (id: Id): Promise<void> => openList(id)?.named();

/** Whether an open list has items, or one that is being typed. */
export const hasWords = (id: Id): boolean => openList(id)?.hasWords() ?? false;
