import type { AppData } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import { isOwnedByAnotherUser } from '@/data/people/resource-owner';
import type { Checklist, Id, Note, Project, Reference, Task } from '@/data/records';
import {
  type ChecklistItem,
  type NoteItem,
  type ProjectItem,
  type ResourceItem,
  type TaskItem,
  tagged,
} from '@/data/resource-item';
import { isInsideVisibleProject, type LinkedPreview, linkedPreviewsByProject } from '@/data/tasks';
import { awayWithProject } from '@/data/tasks/away';
import { visibleAssignedTasks } from './access';

/** What the hub shows of the user's data. */
export type HubContent = {
  projects: ProjectItem[];
  /** Notes and checklists that stand by themselves: those of a listed project are shown on its card. */
  notes: NoteItem[];
  checklists: ChecklistItem[];
  assignedTasks: TaskItem[];
  /** What others own, and the tasks that they have assigned to the user. */
  shared: ResourceItem[];
  linkedPreviews: Map<string, LinkedPreview[]>;
  /** Including those inside projects. */
  allNotes: Note[];
  allChecklists: Checklist[];
  archivedProjects: Project[];
  trashProjects: Project[];
  tasksByProject: Record<Id, Task[]>;
};

/** `isHidden` says whether a project's content must not be shown now, since it may need the PIN. */
export function hubContent(data: AppData, isHidden: (projectId: string) => boolean): HubContent {
  const { currentUser } = data;
  const isOpen = ({ projectId }: { projectId?: Reference }) => {
    const id = referenceId(projectId);
    return !id || !isHidden(id);
  };
  const activeProjects = data.projects.filter(({ isDeleted }) => !isDeleted);
  const activeNotes = data.notes.filter(({ status, isDeleted }) => status !== 'archived' && !isDeleted);
  const activeChecklists = data.checklists.filter(
    ({ status, isDeleted }) => status !== 'completed' && !isDeleted,
  );
  const projectIds = new Set(activeProjects.map(({ _id }) => String(_id)));
  const isLoose = (record: { projectId?: Reference }) =>
    !isInsideVisibleProject(record, projectIds) && isOpen(record);

  const projects = tagged('project', activeProjects);
  const notes = tagged('note', activeNotes.filter(isLoose));
  const checklists = tagged('checklist', activeChecklists.filter(isLoose));
  const isAway = awayWithProject(data);
  const assigned = visibleAssignedTasks(data.assignedTasks, currentUser);
  const assignedTasks = tagged(
    'task',
    assigned.filter((task) => isOpen(task) && !isAway(task)),
  );
  const ofOthers = [...projects, ...notes, ...checklists].filter((item) =>
    isOwnedByAnotherUser(item, currentUser),
  );
  return {
    projects,
    notes,
    checklists,
    assignedTasks,
    shared: [...ofOthers, ...assignedTasks],
    linkedPreviews: linkedPreviewsByProject(activeNotes, activeChecklists),
    allNotes: activeNotes.filter(isOpen),
    allChecklists: activeChecklists.filter(isOpen),
    archivedProjects: data.archivedProjects.filter(({ isDeleted }) => !isDeleted),
    trashProjects: data.trashProjects,
    tasksByProject: Object.fromEntries(Object.entries(data.tasksByProject).filter(([id]) => !isHidden(id))),
  };
}
