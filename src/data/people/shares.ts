import { api } from '../api';
import { mapLimited } from '../concurrency/map-limited';
import { statusOf } from '../connection/failure';
import { patiently } from '../connection/patiently';
import { referenceId } from '../identity';
import { withOwnChanges } from '../own-changes';
import { canShareResource } from '../permissions';
import type { Id, ResourceType } from '../records';
import { type BulkItem, peopleOf } from './bulk-people';

/** Ends somebody's share. It is no error if the share is already gone. */
export async function endShare(type: ResourceType, id: Id, personId: Id): Promise<void> {
  try {
    await api.removeResourceShare(type, id, personId);
  } catch (error) {
    if (statusOf(error) !== 404) throw error;
  }
}

const READ: Record<ResourceType, (id: Id) => Promise<Omit<BulkItem, 'resourceType'>>> = {
  project: api.getProject,
  task: api.getTask,
  note: api.getNote,
  checklist: api.getChecklist,
};

/** Who is assigned to a record now. Read this before the list is saved: others may have changed it. */
export const readPeople = async (type: ResourceType, id: Id): Promise<Id[]> =>
  peopleOf({ ...(await patiently(() => READ[type](id))), resourceType: type });

/** Who has access to a task through its project now. */
export async function readInherited(taskId: Id): Promise<Id[]> {
  const { projectId } = await patiently(() => api.getTask(taskId));
  // Whoever has only the task can do without its project.
  const project = await api.getProject(referenceId(projectId), { optional: true });
  return peopleOf({ ...project, resourceType: 'project' });
}

const GONE = [403, 404];

/** The shares in a record that these people have. Most may have none, and ending each would take a call. */
async function sharesOf({ resourceType: type = 'project', _id: id }: BulkItem, people: readonly Id[]) {
  const shares = await patiently(() => api.getResourceShares(type, id, { optional: true })).catch((error) => {
    if (GONE.includes(statusOf(error))) return [];
    throw error;
  });
  return shares.filter(({ userId }) => people.includes(userId)).map(({ userId }) => ({ type, id, userId }));
}

/**
 * Puts people on all of several items, and takes others off all, who also lose their share in each. Everybody else
 * stays where they are.
 */
export async function assignToAll(
  items: readonly BulkItem[],
  { added, removed }: { added: readonly Id[]; removed: readonly Id[] },
): Promise<void> {
  const operations = await mapLimited(items, async (item) => {
    const { resourceType = 'project', _id: id } = item;
    const now = await readPeople(resourceType, id).catch((error) => {
      // The server refuses this one, and still saves the others.
      if (GONE.includes(statusOf(error))) return peopleOf(item);
      throw error;
    });
    return { resourceType, id, action: 'assign' as const, assignees: withOwnChanges(removed, added, now) };
  });
  const sharers = removed.filter((id) => !id.includes('@'));
  const shared = sharers.length > 0 ? items.filter(canShareResource) : [];
  const shares = (await mapLimited(shared, (item) => sharesOf(item, sharers))).flat();
  try {
    await api.bulkResources(operations);
  } finally {
    // Also if the server has refused some of the items.
    await mapLimited(shares, ({ type, id, userId }) => endShare(type, id, userId));
  }
}
