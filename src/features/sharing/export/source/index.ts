import { api } from '@/data/api';
import type { Id, ResourceType } from '@/data/records';
import { idBehind, identityOf, parentOf } from '../payload/tasks';
import { named } from './answer';
import { checklistItems } from './checklist-items';
import { loadProjectLinkedContent, loadTaskLinkedContent } from './linked';
import type { ShareSource, SourceNote, SourceProject, SourceTask } from './types';

export { loadProjectLinkedContent, loadTaskLinkedContent } from './linked';
export type * from './types';

// Without `optional`, a refused read deletes the stored copy.
const SIDE_READ = { optional: true };

const tasksIn = (answer: unknown): SourceTask[] => {
  const tasks = named<SourceTask[]>(answer, 'tasks');
  return Array.isArray(tasks) ? tasks : [];
};

async function loadProject(id: Id): Promise<ShareSource> {
  const project = named<SourceProject>(await api.getProject(id, SIDE_READ), 'project');
  const tasks = tasksIn(await api.getTasks(id, SIDE_READ));
  return { project, tasks, ...(await loadProjectLinkedContent(project, tasks)) };
}

/** Some answers leave out a task's links; its project's task list has them. */
async function withLinks(task: SourceTask, id: Id, projectId: Id): Promise<SourceTask> {
  if (Array.isArray(task.linkedNotes) || Array.isArray(task.linkedChecklists) || !projectId) return task;
  const tasks = await api.getTasks(projectId, SIDE_READ).then(tasksIn, () => []);
  return tasks.find((other) => identityOf(other) === id) ?? task;
}

async function loadTask(id: Id): Promise<ShareSource> {
  const answer = await api.getTaskDetail(id, SIDE_READ);
  const task = named<SourceTask>(answer, 'task');
  const projectId = idBehind(task.projectId);
  const within = tasksIn(answer).filter((other) => parentOf(other) === id);
  const children = (answer?.children as SourceTask[] | undefined) ?? task.children ?? within;
  const { linkedNotes = [], linkedChecklists = [] } = await withLinks(task, id, projectId);
  const full = { ...task, children, linkedNotes, linkedChecklists };
  return { task: full, projectId, linked: await loadTaskLinkedContent(full) };
}

async function loadChecklist(id: Id): Promise<ShareSource> {
  const answer = await api.getChecklistDetail(id, { fresh: true });
  return { checklist: named(answer, 'checklist'), items: checklistItems(answer) };
}

const loadNote = async (id: Id): Promise<ShareSource> => ({
  note: named<SourceNote>(await api.getNote(id, SIDE_READ), 'note'),
});

/** What is to be exported, as the server has it now. */
export function loadShareSource(type: ResourceType, id: Id): Promise<ShareSource> {
  if (type === 'note') return loadNote(id);
  if (type === 'checklist') return loadChecklist(id);
  return type === 'task' ? loadTask(id) : loadProject(id);
}
