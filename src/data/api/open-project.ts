import {
  applyChange,
  applyPendingOperations,
  endRead,
  ledgerOf,
  otherWritesSettled,
  serverIdOf,
  startRead,
  withoutOutdated,
} from '../offline';
import type { Id, Project, Task } from '../records';
import { currentSession } from '../session';
import { getProject } from './projects';
import { getTasks } from './tasks';

const TRIES = 3;

/**
 * Reads a project and its tasks. What was changed here between the two answers is missing in the earlier one, so it
 * is applied to both. If it can't be, such as a new order, both are read again.
 */
export async function getOpenProject(projectId: Id): Promise<{ tasks: Task[]; project: Project }> {
  const userId = await currentSession().userId();
  for (let attempt = 1; ; attempt += 1) {
    const reads = [getTasks(projectId), getProject(projectId)] as const;
    await Promise.race(reads);
    const between = startRead();
    try {
      const [tasks, project] = await Promise.all(reads);
      if (!between.isIncomplete || attempt === TRIES) {
        const answers = { tasksByProject: { [serverIdOf(projectId)]: tasks }, projects: [project] };
        const changed = withoutOutdated(between.changes, answers).reduce(
          (data, change) => applyChange(data, change, ''),
          answers,
        );
        const { tasksByProject, projects } = applyPendingOperations(changed, '', ledgerOf(userId));
        const id = serverIdOf(projectId);
        return {
          tasks: tasksByProject[id] ?? tasks,
          project: projects.find(({ _id }) => _id === id) ?? project,
        };
      }
    } finally {
      endRead(between);
    }
    await otherWritesSettled();
  }
}
