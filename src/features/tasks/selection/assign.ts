import { api } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import type { PersonEntry } from '@/data/people/people-directory';
import { endShare } from '@/data/people/shares';
import type { Id } from '@/data/records';
import { withoutPeople } from './rules/inherited';

type Inherited = { projectId: Id; removedIds: readonly Id[]; directory: readonly PersonEntry[] };

/**
 * Sets a task's assignees. The task has the people in `removedIds` through its project, so they are removed
 * from the project.
 */
export async function assignTask(
  id: Id,
  assignees: readonly Id[],
  { projectId, removedIds, directory }: Inherited,
): Promise<void> {
  await api.updateTask({ id, assignees });
  if (removedIds.length === 0) return;
  // Loaded again: somebody else may have added people since the screen was opened.
  const project = await patiently(() => api.getProject(projectId));
  const rest = withoutPeople(project.assignees ?? [], removedIds, directory);
  await api.updateProject(projectId, { assignees: rest });
  await Promise.all(removedIds.map((person) => endShare('project', projectId, person)));
}
