/*
 * Turns the content of the hub into flat rows with a label and a normalized text, and filters them
 * by a query. Projects come first, then notes, checklists and tasks, and filtering keeps that
 * order. Rows are built from content in which shut projects have already lost their notes,
 * checklists and tasks, so nothing here checks locks. Query and rows pass through the same
 * normalization, which lets "gorev" find "Görev".
 */
import { referenceId } from '@/data/identity';
import { madeOnce } from '@/data/made-once';
import { ownEntry } from '@/data/own-entry';
import type { Checklist, Id, Note, Project, Reference, Task } from '@/data/records';
import { decodeDescription } from '@/data/task-description';
import { normalizeSearchText } from '@/data/tasks';
import { plainNoteText } from '@/ui/cards/resource/note-text';
import type { HubContent } from './content';

export type HubSearchRow = {
  type: 'project' | 'note' | 'checklist' | 'task';
  id: Id;
  /**
   * Set for projects and tasks only; notes and checklists name their project just in `meta`.
   */
  projectId?: Id;
  projectName?: string;
  title: string;
  /** The type of the item, and its project and task. */
  meta: string;
  isSubtask?: boolean;
  /** The normalized text in which the query is searched. */
  searchText: string;
};

/**
 * A task is searchable by the stored key and by its Turkish word: both "urgent" and "acil" find
 * it.
 */
const WORDS: Record<string, string> = {
  todo: 'yapılacak',
  doing: 'devam ediyor',
  done: 'tamamlandı',
  urgent: 'acil',
  high: 'yüksek',
  medium: 'orta',
  low: 'düşük',
  onhold: 'beklemede',
};

/** A row for each record that can be found, in the order of the results. */
export const searchRows = madeOnce((content: HubContent): HubSearchRow[] => {
  const { archivedProjects, allNotes, allChecklists } = content;
  const archived = new Set(archivedProjects.map(({ _id }) => String(_id)));
  // If a project is in both lists, `Map` keeps the place of the first record and the content of the second.
  const projects = [
    ...new Map(
      [...content.projects, ...archivedProjects].map((project) => [String(project._id), project]),
    ).values(),
  ];
  // Projects in the trash get no row, but their names can still label notes and checklists. They
  // come first so that a listed project with the same id overrides the name.
  const names = new Map([...content.trashProjects, ...projects].map(({ _id, name }) => [String(_id), name]));
  return [
    ...projects.map((project) => projectRow(project, archived.has(String(project._id)))),
    ...allNotes.map((note) => noteRow(note, names)),
    ...allChecklists.map((checklist) => checklistRow(checklist, names)),
    ...taskRows(projects, content),
  ];
});

export function findRows(rows: readonly HubSearchRow[], query: string): HubSearchRow[] {
  const wanted = normalizeSearchText(query);
  // A blank query must be caught here, because every text includes the empty string.
  return wanted ? rows.filter(({ searchText }) => searchText.includes(wanted)) : [];
}

const folded = (parts: readonly unknown[]): string => normalizeSearchText(parts.filter(Boolean).join(' '));

const projectRow = ({ _id, name }: Project, isArchived: boolean): HubSearchRow => ({
  type: 'project',
  id: _id,
  projectId: _id,
  projectName: name,
  title: name ?? '',
  meta: isArchived ? 'Arşivdeki proje' : 'Proje',
  searchText: folded([name]),
});

const noteRow = (note: Note, names: ReadonlyMap<Id, string>): HubSearchRow => ({
  type: 'note',
  id: note._id,
  title: note.title ?? '',
  meta: placeLabel(note, 'Not', names),
  searchText: folded([note.title, plainNoteText(note.richContent)]),
});

const checklistRow = (checklist: Checklist, names: ReadonlyMap<Id, string>): HubSearchRow => ({
  type: 'checklist',
  id: checklist._id,
  title: checklist.fileName ?? '',
  meta: placeLabel(checklist, 'Checklist', names),
  searchText: folded([checklist.fileName, ...(checklist.items ?? []).map(({ text }) => text)]),
});

type Linked = { projectId?: Reference; projectName?: string; taskId?: Reference; taskTitle?: string };
/**
 * `typeof null` is "object" too, hence the optional access after the cast.
 */
const fieldOf = (reference: Reference | undefined, name: 'name' | 'title') =>
  typeof reference === 'object' ? (reference as Record<string, string> | null)?.[name] : undefined;

/**
 * The record's own project name wins over the one inside its reference, and that over the known
 * names. Without an id or a name only the kind is left. A note in "Kasa" gets "Kasa · Not", and
 * with a task "Kaz" it gets "Kasa › Kaz · Not".
 */
function placeLabel(record: Linked, kind: string, names: ReadonlyMap<Id, string>): string {
  const projectId = referenceId(record.projectId);
  const project = record.projectName || fieldOf(record.projectId, 'name') || names.get(projectId);
  if (!projectId || !project) return kind;
  const task = record.taskId && (record.taskTitle || fieldOf(record.taskId, 'title'));
  return task ? `${project} › ${task} · ${kind}` : `${project} · ${kind}`;
}

function taskRows(
  projects: readonly Project[],
  { tasksByProject, assignedTasks }: HubContent,
): HubSearchRow[] {
  // Keyed by task id, and the first row stays: a task that is in a project's list and also
  // assigned to the user keeps the row with the project's name and its parent's title.
  const rows = new Map<Id, HubSearchRow>();
  for (const project of projects) {
    // A shut project has no entry here, so it adds no tasks.
    const tasks = tasksByProject[project._id] ?? [];
    // Holds the titles of this project only, so a parent from elsewhere counts as unknown.
    const titles = new Map(tasks.map(({ _id, title }) => [String(_id), title]));
    for (const task of tasks) {
      if (!rows.has(task._id)) rows.set(task._id, taskRow(task, project, titles));
    }
  }
  // Who was given only a task doesn't have its project among theirs.
  for (const task of assignedTasks) {
    const project = { _id: referenceId(task.projectId), name: task.projectName ?? '' };
    if (!rows.has(task._id)) rows.set(task._id, taskRow(task, project, new Map()));
  }
  return [...rows.values()];
}

function taskRow(task: Task, project: Project, titles: ReadonlyMap<Id, string>): HubSearchRow {
  const { _id, title, description, status, priority, parentId, assignees = [] } = task;
  const parent = titles.get(referenceId(parentId));
  const blocks = description ? decodeDescription(description).blocks : [];
  // The text of an image block is its URL.
  const texts = blocks.filter(({ type }) => type !== 'image').map(({ text }) => text);
  // An assignee is either a plain string or a person, who can be found by name and by email.
  const people = assignees.map((person) =>
    typeof person === 'string' ? person : `${person.fullName ?? ''} ${person.email ?? ''}`,
  );
  // Depends on `parentId` alone: a subtask whose parent is unknown is still called one, as in
  // "Bahçe · Alt görev", just without the parent's title.
  const kind = parentId ? 'Alt görev' : 'Görev';
  // The title shown for a nameless task isn't searchable, since `searchText` takes the raw one;
  // such a task is still found by its project's name.
  return {
    type: 'task',
    id: _id,
    projectId: project._id,
    projectName: project.name,
    title: title || 'İsimsiz görev',
    isSubtask: !!parentId,
    meta: parent ? `${project.name} › ${parent} · ${kind}` : `${project.name} · ${kind}`,
    searchText: folded([
      title,
      ...texts,
      status,
      ownEntry(WORDS, status ?? ''),
      priority,
      ownEntry(WORDS, priority ?? ''),
      task.dueDate,
      task.createdByEmail,
      ...people,
      project.name,
    ]),
  };
}
