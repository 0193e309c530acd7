import { api, type BulkOperation } from './api';
import type { Id, ResourceType } from './records';

type Call = (id: Id) => Promise<unknown>;
type Calls = { unarchive: Call; restore: Call; trash: Call; deleteForever: Call };

/** What can be done to one item of each kind. Tasks have no trash: they are deleted for good. */
export const RESOURCE_CALLS: Record<Exclude<ResourceType, 'task'>, Calls> & {
  task: Pick<Calls, 'unarchive' | 'trash'>;
} = {
  project: {
    unarchive: api.unarchiveProject,
    restore: api.restoreProject,
    trash: api.deleteProject,
    deleteForever: api.removeProjectForever,
  },
  note: {
    unarchive: api.unarchiveNote,
    restore: api.restoreNote,
    trash: api.deleteNote,
    deleteForever: api.removeNoteForever,
  },
  checklist: {
    unarchive: api.unarchiveChecklist,
    restore: api.restoreChecklist,
    trash: api.deleteChecklist,
    deleteForever: api.removeChecklistForever,
  },
  task: { unarchive: api.unarchiveTask, trash: api.deleteTask },
};

type Item = { _id: Id; resourceType?: ResourceType };

/** The same for several items, as one request. */
export const bulkOperations = (items: readonly Item[], action: BulkOperation['action']): BulkOperation[] =>
  items.map(({ _id, resourceType = 'project' }) => ({
    resourceType,
    id: _id,
    action: resourceType === 'task' && action === 'trash' ? 'delete' : action,
  }));
