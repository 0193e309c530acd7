import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { isLocalId, serverIdOf } from '@/data/offline';
import type { Checklist, Id, Note, Project, Task } from '@/data/records';
import type { LinkedResourceItem } from '../rules/linked-entries';
import type { ProjectData } from './changes';

const LISTS = ['linkedNotes', 'linkedChecklists'] as const;
type ListName = (typeof LISTS)[number];
type Owner = Project | Task;
type Rule = (
  items: readonly LinkedResourceItem[],
  owner: Owner,
  name: ListName,
) => readonly LinkedResourceItem[];

/** Changes the linked items of the project and its tasks. Owners without a change stay the same objects. */
function changeItems(data: ProjectData, rule: Rule): ProjectData {
  const change = <T extends Owner>(owner: T): T => {
    const changed: Partial<Record<ListName, readonly LinkedResourceItem[]>> = {};
    for (const name of LISTS) {
      const before = (owner[name] ?? []) as LinkedResourceItem[];
      const after = rule(before, owner, name);
      if (after !== before) changed[name] = after;
    }
    return Object.keys(changed).length > 0 ? { ...owner, ...changed } : owner;
  };
  return { project: data.project && change(data.project), tasks: data.tasks.map(change) };
}

/** Copies `_clientId` into the server's data: items that were created on this screen keep their row. */
export function keepClientIds(before: ProjectData, after: ProjectData): ProjectData {
  const clientIds = new Map<Id, Id>();
  for (const owner of before.project ? [before.project, ...before.tasks] : before.tasks) {
    for (const item of LISTS.flatMap((name) => (owner[name] ?? []) as LinkedResourceItem[])) {
      const clientId = item._clientId ?? (isLocalId(item._id) ? item._id : undefined);
      if (clientId) clientIds.set(serverIdOf(item._id), clientId);
    }
  }
  if (clientIds.size === 0) return after;
  return changeItems(after, (items) =>
    items.some(({ _id }) => clientIds.has(_id))
      ? items.map((item) => ({ ...item, _clientId: clientIds.get(item._id) }))
      : items,
  );
}

type Content = Pick<AppData, 'notes' | 'archivedNotes' | 'trashNotes'> &
  Pick<AppData, 'checklists' | 'archivedChecklists' | 'trashChecklists'>;

/**
 * Applies pending changes to the items linked to a project: new items, new names, and items that were
 * archived or deleted. The server lists them inside their owners, where items without a server id and new names
 * are missing otherwise.
 */
export function applyPendingItems(data: ProjectData, content: Content): ProjectData {
  const isWaiting = ({ syncStatus }: Note | Checklist) => Boolean(syncStatus);
  const present = {
    linkedNotes: content.notes.filter(isWaiting),
    linkedChecklists: content.checklists.filter(isWaiting),
  };
  const away = [
    ...[...content.archivedNotes, ...content.trashNotes],
    ...[...content.archivedChecklists, ...content.trashChecklists],
  ].filter(isWaiting);
  if (present.linkedNotes.length + present.linkedChecklists.length + away.length === 0) return data;

  const awayIds = new Set(away.map(({ _id }) => _id));
  return changeItems(data, (items, owner, name) => {
    const waiting: readonly (Note | Checklist)[] = present[name];
    const ownerIsTask = owner !== data.project;
    const added = waiting.filter(
      (record) =>
        isLocalId(record._id) &&
        !items.some(({ _id }) => serverIdOf(_id) === serverIdOf(record._id)) &&
        (ownerIsTask
          ? serverIdOf(referenceId(record.taskId)) === serverIdOf(owner._id)
          : !record.taskId && referenceId(record.projectId) === owner._id),
    );
    const isTouched = items.some(
      ({ _id }) => awayIds.has(_id) || waiting.some((record) => record._id === _id),
    );
    if (added.length === 0 && !isTouched) return items;
    return [
      ...items
        .filter(({ _id }) => !awayIds.has(_id))
        .map((item) => ({ ...item, ...namesOf(waiting.find(({ _id }) => _id === item._id)) })),
      ...added.map((record) => ({
        _id: serverIdOf(record._id),
        createdAt: record.createdAt,
        ...namesOf(record),
      })),
    ];
  });
}

function namesOf(record: Note | Checklist | undefined): Partial<LinkedResourceItem> {
  if (!record) return {};
  return 'fileName' in record ? { fileName: record.fileName } : { title: (record as Note).title };
}
