import { api } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { patiently } from '@/data/connection/patiently';
import { referenceId } from '@/data/identity';
import type { Id, Project, Task } from '@/data/records';
import { lowerTurkish } from '@/i18n/letter-case';
import type { QuickTaskTarget } from './target-project';

/** Some answers wrap the record. */
const recordIn = <T extends object>(answer: T): T => (answer as { data?: T }).data ?? answer;

async function createProject(name: string): Promise<Id> {
  const workspaces = await patiently(() => api.getCreatableWorkspaces('project', { optional: true }));
  const workspace = workspaces.find(({ type }) => type === 'personal') ?? workspaces[0];
  const project = recordIn<Project>(await api.createProject(name, workspace?.id ?? workspace?._id ?? ''));
  const id = referenceId(project);
  if (!id) throw new Error('The server has made a project without saying which.');
  upsertCachedEntity('project', { ...project, _id: id });
  return id;
}

const creations = new Map<string, Promise<Id>>();

/** If several tasks need the same new project at once, it is created only once. */
function newProject(name: string): Promise<Id> {
  const key = lowerTurkish(name);
  const running = creations.get(key) ?? createProject(name).finally(() => creations.delete(key));
  creations.set(key, running);
  return running;
}

/** Creates the task, and before it the project if there is none yet. */
export async function createQuickTask(
  title: string,
  date: Date,
  { project, newProjectName }: QuickTaskTarget,
  /** Called once the project exists. */
  onProject: () => void,
): Promise<void> {
  const projectId = project ? referenceId(project) : await newProject(newProjectName ?? '');
  onProject();
  const dates = { startDate: date.toISOString(), dueDate: date.toISOString() };
  const fields = { projectId, parentId: null, title, status: 'todo', priority: 'medium', assignees: [] };
  const task = recordIn<Task>(await api.createTask({ ...fields, ...dates }));
  const id = referenceId(task);
  // The task exists already: if this update fails, only its date is missing.
  if (id && !task.dueDate) await api.updateTask({ id, ...dates }).catch(() => undefined);
}
