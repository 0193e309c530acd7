import type { AssignedItem } from '@/data/api';
import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { AuthUser, ResourceType } from '@/data/records';
import { type AssignedFacts, type AssignedScope, factsOf, isActiveAssignment, isInScope } from './item';
import { isOwnedBy } from './owner';

export type AssignedType = 'all' | ResourceType;

type Asked = AssignedScope & { type: AssignedType; user: AuthUser | null };

const typed = (records: readonly object[], type: ResourceType): AssignedItem[] =>
  records
    .map((record) => ({ ...record, type }) as AssignedItem)
    .filter((item) => isActiveAssignment(factsOf(item)));

const idsOf = (items: AssignedItem[]) => new Set(items.map(({ _id }) => String(_id)));

/**
 * What others share with the user, from the stored copy: shown until the server has answered. Records whose
 * project or task is in the copy too are left out, since they are reached through it.
 */
export function assignedItemsFromData(data: AppData, { type, user, ...scope }: Asked): AssignedItem[] {
  const projects = typed(data.projects, 'project');
  const projectIds = idsOf(projects);
  const isLoose = ({ projectId }: AssignedFacts) => !projectIds.has(referenceId(projectId));
  const tasks = typed(data.assignedTasks, 'task').filter((task) => isLoose(factsOf(task)));
  const taskIds = idsOf(tasks);
  const standsAlone = (status: string) => (item: AssignedItem) => {
    const facts = factsOf(item);
    return isLoose(facts) && !taskIds.has(referenceId(facts.taskId)) && facts.status !== status;
  };
  return [
    ...projects,
    ...typed(data.notes, 'note').filter(standsAlone('archived')),
    ...typed(data.checklists, 'checklist').filter(standsAlone('completed')),
    ...tasks.filter((task) => !taskIds.has(referenceId(factsOf(task).parentId))),
  ].filter((item) => {
    const facts = factsOf(item);
    return (type === 'all' || item.type === type) && isInScope(facts, scope) && !isOwnedBy(facts, user);
  });
}
