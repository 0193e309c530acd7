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

/** Adds the notes and checklists made here that have no server id yet: their owners don't list them. */
export function addNewItems(data: ProjectData, content: Pick<AppData, 'notes' | 'checklists'>): ProjectData {
  const isNew = ({ _id, syncStatus }: Note | Checklist) => Boolean(syncStatus) && isLocalId(_id);
  const news = {
    linkedNotes: content.notes.filter(isNew),
    linkedChecklists: content.checklists.filter(isNew),
  };
  if (news.linkedNotes.length + news.linkedChecklists.length === 0) return data;

  return changeItems(data, (items, owner, name) => {
    const records: readonly (Note | Checklist)[] = news[name];
    const ownerIsTask = owner !== data.project;
    const added = records.filter(
      (record) =>
        !items.some(({ _id }) => serverIdOf(_id) === serverIdOf(record._id)) &&
        (ownerIsTask
          ? serverIdOf(referenceId(record.taskId)) === serverIdOf(owner._id)
          : !record.taskId && referenceId(record.projectId) === owner._id),
    );
    return added.length === 0 ? items : [...items, ...added.map(itemOf)];
  });
}

const itemOf = (record: Note | Checklist): LinkedResourceItem => ({
  _id: serverIdOf(record._id),
  createdAt: record.createdAt,
  ...('fileName' in record ? { fileName: record.fileName } : { title: (record as Note).title }),
});
