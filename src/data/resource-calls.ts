import { api, type BulkResourceOperation } from './api';
import type { Id, ResourceType } from './records';
import { stillStored } from './sync/still-stored';

type Call = (id: Id) => Promise<unknown>;
type Calls = { unarchive: Call; restore: Call; trash: Call; deleteForever: Call };

/** Deletes an item from the trash for good, unless another device has restored it meanwhile. */
const forGood =
  (resourceType: ResourceType, remove: Call): Call =>
  async (_id) => {
    const [item] = await stillStored([{ _id, resourceType }]);
    return item && remove(_id);
  };

/** What can be done to one item of each kind. Tasks have no trash: they are deleted for good. */
export const RESOURCE_CALLS: Record<Exclude<ResourceType, 'task'>, Calls> & {
  task: Pick<Calls, 'unarchive' | 'trash'>;
} = {
  project: {
    unarchive: api.unarchiveProject,
    restore: api.restoreProject,
    trash: api.deleteProject,
    deleteForever: forGood('project', api.removeProjectForever),
  },
  note: {
    unarchive: api.unarchiveNote,
    restore: api.restoreNote,
    trash: api.deleteNote,
    deleteForever: forGood('note', api.removeNoteForever),
  },
  checklist: {
    unarchive: api.unarchiveChecklist,
    restore: api.restoreChecklist,
    trash: api.deleteChecklist,
    deleteForever: forGood('checklist', api.removeChecklistForever),
  },
  task: { unarchive: api.unarchiveTask, trash: api.deleteTask },
};

type Item = { _id: Id; resourceType?: ResourceType };

/** One action on several items, for `api.bulkResources`. */
export const bulkOperations = (
  items: readonly Item[],
  action: BulkResourceOperation['action'],
): BulkResourceOperation[] =>
  items.map(({ _id, resourceType = 'project' }) => ({
    resourceType,
    id: _id,
    action: resourceType === 'task' && action === 'trash' ? 'delete' : action,
  }));
