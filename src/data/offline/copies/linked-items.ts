import { idOf } from '../../database';
import { isLocalId } from '../ledger/local-ids';
import type { Fields } from '../ledger/operation';
import type { RecordChange } from './apply-change';

const LISTS: Record<string, string> = { note: 'linkedNotes', checklist: 'linkedChecklists' };
const APPEARS = ['create', 'restore', 'unarchive'];
const GOES = ['trash', 'delete', 'archive', 'completed'];

/** Whether a change affects what the tasks and projects list as linked to them. Of local ids only the queue tells. */
const isForOwners = ({ resourceType, resourceId, operationType }: RecordChange): boolean =>
  resourceType in LISTS && !isLocalId(resourceId) && [...APPEARS, ...GOES].includes(operationType);

/** A task or a project, with its list of linked notes or checklists as it is after the change. */
export function withLinkedItem<T extends Fields>(owner: T, change: RecordChange): T {
  if (!isForOwners(change)) return owner;
  const { resourceType, resourceId, operationType, fields } = change;
  const name = LISTS[resourceType]!;
  const items = (owner[name] ?? []) as Fields[];
  const others = items.filter((item) => idOf(item) !== resourceId);
  const isListed = others.length < items.length;
  if (GOES.includes(operationType)) return isListed ? { ...owner, [name]: others } : owner;
  if (isListed || idOf(owner) !== (idOf(fields.taskId) || idOf(fields.projectId))) return owner;
  const { title, fileName, createdAt, updatedAt } = fields;
  const called = resourceType === 'note' ? { title } : { fileName };
  return {
    ...owner,
    [name]: [...items, { _id: resourceId, ...called, linkOrder: null, createdAt, updatedAt }],
  };
}

type Owners = { projects?: Fields[]; tasksByProject?: Record<string, Fields[]> };

/** The lists of a copy in which a task or a project lists other items after the change. */
export function ownersAfter({ projects, tasksByProject }: Owners, change: RecordChange): Owners {
  if (!isForOwners(change)) return {};
  const changed = (owners: Fields[]) => {
    const after = owners.map((owner) => withLinkedItem(owner, change));
    return after.some((owner, at) => owner !== owners[at]) ? after : null;
  };
  const own = projects && changed(projects);
  for (const [id, tasks] of Object.entries(tasksByProject ?? {})) {
    const after = changed(tasks);
    if (after) return { tasksByProject: { ...tasksByProject, [id]: after } };
  }
  return own ? { projects: own } : {};
}
