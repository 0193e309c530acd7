import { canEditTaskContent } from '@/data/permissions';
import {
  entriesOfOwner,
  isLinkedResourceSlotOccupied,
  type LinkedOwner,
  type LinkedResourceEntry,
  type LinkedType,
} from '../rules/linked-entries';
import { mayEditProject } from '../rules/rights';
import { presentId } from './present-id';
import type { ScreenState, ScreenStore } from './screen-state';
import type { ProjectView, TaskStore } from './task-store';

type Stores = { data: TaskStore; screen: ScreenStore; isTrash: boolean };

/** An owner's linked items, with the note that is being written for it. */
export function entriesWithDraft(
  view: ProjectView,
  { noteDraft }: Pick<ScreenState, 'noteDraft'>,
  owner: LinkedOwner,
): LinkedResourceEntry[] {
  const entries = entriesOfOwner(owner === 'project' ? view.project : view.index.get(owner));
  return noteDraft && presentId(view, noteDraft.owner) === owner
    ? [...entries, { type: 'note', item: noteDraft.item }]
    : entries;
}

export const linkedEntriesOf = ({ data, screen }: Stores, owner: LinkedOwner): LinkedResourceEntry[] =>
  entriesWithDraft(data.getView(), screen.get(), owner);

export const linkedSlotOccupied = (stores: Stores, owner: LinkedOwner, type: LinkedType): boolean =>
  isLinkedResourceSlotOccupied(linkedEntriesOf(stores, owner), type);

/** Whether the user may change an owner's linked items now: never in the trash or during a selection. */
export function canEditLinkedOwner({ data, screen, isTrash }: Stores, owner: LinkedOwner): boolean {
  if (isTrash || screen.get().selectedTaskIds.size > 0) return false;
  const { project, index } = data.getView();
  return owner === 'project' ? mayEditProject(project) : canEditTaskContent(index.get(owner));
}
