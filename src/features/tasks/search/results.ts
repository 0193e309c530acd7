/*
 * Searching takes two steps: searchableTasks joins what is known of a task into one normalized
 * text, and searchTasks looks for the normalized query in it. Both sides must go through the same
 * normalization, or matches would be missed. Results keep the order of the tasks.
 */
import { type PersonEntry, resolvePeople } from '@/data/people/people-directory';
import type { Project, Task } from '@/data/records';
import { decodeDescription } from '@/data/task-description';
import { normalizeSearchText } from '@/data/tasks';

export type TaskSearchResult = {
  type: 'task';
  id: string;
  projectId: string;
  title: string;
  isSubtask: boolean;
  meta: string;
};

type SearchTexts = { untitled: string; project: string; task: string; subtask: string };

export type Searched = {
  tasks: readonly Task[];
  projectId: string;
  projectAssignees: Project['assignees'];
  directory: readonly PersonEntry[];
  texts: SearchTexts;
};

/**
 * An entry may be a bare string, which has no role.
 */
const isAdmin = (user: PersonEntry) => typeof user === 'object' && user.role === 'admin';

/**
 * Pictures and empty blocks add nothing to the text.
 */
const previewOf = ({ description }: Task): string =>
  description
    ? decodeDescription(description)
        .blocks.filter(({ type, text }) => type !== 'image' && text)
        .map(({ text }) => text)
        .join(' ')
    : '';

type Searchable = { text: string; result: TaskSearchResult };

/** Every task with the text by which it can be found. The project's people are part of each task's text. */
export function searchableTasks({
  tasks,
  projectId,
  projectAssignees = [],
  directory,
  texts,
}: Searched): Searchable[] {
  // These people belong to each task, so the name of an admin finds all tasks of the project.
  const everywhere = [...directory.filter(isAdmin), ...projectAssignees];
  return tasks.map((task) => {
    const { status, priority, dueDate, parentId } = task;
    const title = task.title || texts.untitled;
    // A parent id is enough, even if that parent isn't in the list.
    const isSubtask = Boolean(parentId);
    const taskPeople = resolvePeople([...everywhere, ...(task.assignees ?? [])], directory);
    const names = taskPeople.flatMap(({ fullName, email }) => [fullName, email]);
    const words = [title, previewOf(task), status, priority, dueDate, ...names];
    return {
      text: normalizeSearchText(words.filter(Boolean).join(' ')),
      result: {
        type: 'task',
        id: String(task._id),
        projectId,
        title,
        isSubtask,
        meta: `${texts.project} · ${isSubtask ? texts.subtask : texts.task}`,
      },
    };
  });
}

export function searchTasks(query: string, searchable: readonly Searchable[]): TaskSearchResult[] {
  const wanted = normalizeSearchText(query);
  // Every text includes the empty string, so without this check a blank query would find all
  // tasks.
  return wanted ? searchable.flatMap(({ text, result }) => (text.includes(wanted) ? [result] : [])) : [];
}
