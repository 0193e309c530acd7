import { useState } from 'react';
import type { Id } from '@/data/records';
import { type Changes, hasChanges, NO_CHANGES, toggled, unmet, withChanges } from './people/chosen';
import type { Directory } from './people/directory';
import type { ResourceShareModalProps } from './props';

/** `onSave` has returned false: the assignment wasn't saved, and the user has been told. */
export class NotStored extends Error {}

/** Who is assigned: `selected`, which may be refreshed at any time, with the changes made in the sheet. */
export function useChosenPeople(
  { selected, inherited, onSave }: ResourceShareModalProps,
  directory: Directory,
) {
  const base = directory.idsOf(selected);
  const fromProject = directory.idsOf(inherited);
  const basis = JSON.stringify(base);
  const [state, setState] = useState<{ basis: string; changes: Changes }>({ basis, changes: NO_CHANGES });
  const [offProject, setOffProject] = useState<readonly Id[]>([]);
  const changes = state.basis === basis ? state.changes : unmet(base, state.changes);
  if (state.basis !== basis) setState({ basis, changes });

  const chosen = withChanges(base, changes);
  const inheritedNow = fromProject.filter((id) => !offProject.includes(id));

  const change = (id: Id, isIn: boolean) => {
    setState((old) => ({ ...old, changes: toggled(base, old.changes, id, isIn) }));
  };

  async function store(ids: readonly Id[], removedInheritedIds: Id[] = []): Promise<void> {
    if ((await onSave?.([...ids], { removedInheritedIds })) === false) throw new NotStored();
  }

  return {
    chosen,
    inherited: inheritedNow,
    assigned: [...new Set([...chosen, ...inheritedNow])],
    isChanged: hasChanges(changes),
    /** For a selection: stored only when the sheet closes. */
    toggle: (id: Id) => change(id, !chosen.includes(id)),
    save: () => store(chosen),
    add: async (id: Id) => {
      await store([...chosen, id]);
      change(id, true);
    },
    remove: async (id: Id, isOffProject: boolean) => {
      await store(
        chosen.filter((other) => other !== id),
        isOffProject ? [id] : [],
      );
      change(id, false);
      if (isOffProject) setOffProject((ids) => [...ids, id]);
    },
  };
}
