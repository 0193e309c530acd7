import { useState } from 'react';
import { isSame } from '@/data/is-same';
import { withOwnChanges } from '@/data/own-changes';
import { readInherited, readPeople } from '@/data/people/shares';
import type { Id } from '@/data/records';
import { type Changes, hasChanges, NO_CHANGES, toggled, unmet, withChanges } from './people/chosen';
import type { Directory } from './people/directory';
import type { ListedPerson } from './people/listing';
import type { ResourceShareModalProps } from './props';
import type { ShareSetup } from './setup';
import type { ShareLists } from './useShareLists';

/** `onSave` has returned false: the assignment wasn't saved, and the user has been told. */
export class NotStored extends Error {}

/**
 * Who is assigned, with the changes made in the sheet. Until `lists` are read, the screen behind says who is:
 * `selected` and `inherited`. Both may be refreshed at any time.
 */
export function useChosenPeople(
  { selected, onSome, inherited, onSave }: ResourceShareModalProps,
  { type, id: recordId }: ShareSetup,
  directory: Directory,
  lists: Pick<ShareLists, 'assigned' | 'inherited'>,
) {
  const base = directory.idsOf(lists.assigned ?? selected);
  const fromProject = directory.idsOf(inherited && (lists.inherited ?? inherited));
  const notOnAll = directory.idsOf(onSome);
  const basis = JSON.stringify([base, notOnAll]);
  const [state, setState] = useState<{ basis: string; changes: Changes }>({ basis, changes: NO_CHANGES });
  const [offProject, setOffProject] = useState<readonly Id[]>([]);
  const changes = state.basis === basis ? state.changes : unmet(base, state.changes, notOnAll);
  if (state.basis !== basis) setState({ basis, changes });

  const chosen = withChanges(base, changes);
  const inheritedNow = fromProject.filter((id) => !offProject.includes(id));

  const change = (id: Id, isIn: boolean, ids = base) => {
    setState((old) => ({ ...old, changes: toggled(ids, old.changes, id, isIn) }));
  };

  const isOnSome = (id: Id): boolean =>
    chosen.includes(id) && !changes.added.includes(id) && notOnAll.includes(id);

  /** Who is assigned now: others may have changed that since the sheet was opened. */
  const readNow = async (): Promise<readonly Id[]> =>
    type && recordId ? directory.idsOf(await readPeople(type, recordId)) : base;

  /** Saves the changes. A record whose people are the same `now` needs no call. */
  async function store({ added, removed }: Changes, now: readonly Id[], removedInheritedIds: Id[] = []) {
    const ids = withOwnChanges(removed, added, now);
    if (recordId && isSame(ids, now) && removedInheritedIds.length === 0) return;
    if ((await onSave?.(ids, { added, removed, removedInheritedIds })) === false) throw new NotStored();
  }

  return {
    chosen,
    inherited: inheritedNow,
    assigned: [...new Set([...chosen, ...inheritedNow])],
    isChanged: hasChanges(changes),
    /** Whether somebody is still assigned to only some of a selection. */
    isOnSome,
    /** For a selection: stored only when the sheet closes. Whoever is on some gets all, then none, then some again. */
    toggle: (id: Id) => (isOnSome(id) ? change(id, true, []) : change(id, !chosen.includes(id))),
    save: async () => store(changes, await readNow()),
    readNow,
    /** Whether somebody who is listed as assigned, directly or through the project, still is. */
    isStillThere: async ({ id, isInherited }: ListedPerson): Promise<boolean> =>
      (await readNow()).includes(id) ||
      (isInherited && !!recordId && directory.idsOf(await readInherited(recordId)).includes(id)),
    /** `now` is what `readNow` gave, here and below. */
    add: async (id: Id, now: readonly Id[]) => {
      await store({ added: [id], removed: [] }, now);
      change(id, true);
    },
    remove: async (id: Id, isOffProject: boolean, now: readonly Id[]) => {
      await store({ added: [], removed: [id] }, now, isOffProject ? [id] : []);
      change(id, false);
      if (isOffProject) setOffProject((ids) => [...ids, id]);
    },
  };
}
