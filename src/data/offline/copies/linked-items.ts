import { idOf } from '../../database';
import { isLocalId } from '../ledger/local-ids';
import type { Classification, Fields } from '../ledger/operation';
import type { RecordChange } from './apply-change';
import { isArchivedStatus } from './local-copy';

const LISTS: Record<string, string> = { note: 'linkedNotes', checklist: 'linkedChecklists' };
const APPEARS = ['create', 'restore', 'unarchive'];
const GOES = ['trash', 'delete', 'archive', 'completed'];
const NAMES: Record<string, string> = { note: 'title', checklist: 'fileName' };

/** Single notes and checklists are archived by their status. */
const isGoing = ({ operationType, fields }: RecordChange): boolean =>
  GOES.includes(operationType) || isArchivedStatus(fields.status);

const isRename = ({ resourceType, operationType, fields }: RecordChange): boolean =>
  operationType === 'update' && NAMES[resourceType]! in fields;

const LISTED = [
  'taskId',
  'projectId',
  'title',
  'fileName',
  'linkOrder',
  'completedCount',
  'total',
  'createdAt',
];

/**
 * What tasks and projects list of a record that a change brings back. The change doesn't name it, and an answer about
 * them alone doesn't either.
 */
export const listedBy = (
  { resourceType, operationType }: Classification,
  record: () => Fields | null,
): Fields => {
  if (!(resourceType in LISTS) || !['restore', 'unarchive'].includes(operationType)) return {};
  const known = record() ?? {};
  return {
    listed: Object.fromEntries(LISTED.filter((name) => name in known).map((name) => [name, known[name]])),
  };
};

/** Whether a change affects what the tasks and projects list as linked to them. Of local ids only the queue tells. */
const isForOwners = (change: RecordChange): boolean =>
  change.resourceType in LISTS &&
  !isLocalId(change.resourceId) &&
  (APPEARS.includes(change.operationType) || isGoing(change) || isRename(change));

/** A task or a project, with its list of linked notes or checklists as it is after the change. */
export function withLinkedItem<T extends Fields>(owner: T, change: RecordChange): T {
  if (!isForOwners(change)) return owner;
  const { resourceType, resourceId, fields } = change;
  const name = LISTS[resourceType]!;
  const items = (owner[name] ?? []) as Fields[];
  const others = items.filter((item) => idOf(item) !== resourceId);
  const isListed = others.length < items.length;
  if (isGoing(change)) return isListed ? { ...owner, [name]: others } : owner;
  if (isRename(change)) {
    const called = NAMES[resourceType]!;
    // Most saves only repeat the name.
    const isOld = (item: Fields) => idOf(item) === resourceId && item[called] !== fields[called];
    const rename = (item: Fields) => (isOld(item) ? { ...item, [called]: fields[called] } : item);
    return items.some(isOld) ? { ...owner, [name]: items.map(rename) } : owner;
  }
  const record = { ...change.listed, ...fields };
  const ownerId = idOf(record.taskId) || idOf(record.projectId);
  if (isListed || !ownerId || idOf(owner) !== ownerId) return owner;
  const { title, fileName, linkOrder = null, completedCount: done, total, createdAt, updatedAt } = record;
  const called = resourceType === 'note' ? { title } : { fileName, done, total };
  return { ...owner, [name]: [...items, { _id: resourceId, ...called, linkOrder, createdAt, updatedAt }] };
}

const PROJECTS = ['projects', 'archivedProjects', 'trashProjects'] as const;
type Owners = Partial<Record<(typeof PROJECTS)[number], Fields[]>> & {
  tasksByProject?: Record<string, Fields[]>;
};

/** The lists of a copy in which a task or a project lists other items after the change. */
export function ownersAfter(lists: Owners, change: RecordChange): Owners {
  if (!isForOwners(change)) return {};
  const changed = (owners: Fields[]) => {
    const after = owners.map((owner) => withLinkedItem(owner, change));
    return after.some((owner, at) => owner !== owners[at]) ? after : null;
  };
  const { tasksByProject } = lists;
  for (const [id, tasks] of Object.entries(tasksByProject ?? {})) {
    const after = changed(tasks);
    if (after) return { tasksByProject: { ...tasksByProject, [id]: after } };
  }
  for (const name of PROJECTS) {
    const after = changed(lists[name] ?? []);
    if (after) return { [name]: after };
  }
  return {};
}
