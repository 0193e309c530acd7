import type { Task } from '../records';
import { decodeDescription } from '../task-description';
import { childrenByParent, sortTasks, topLevelTasks } from './task-tree';

/** One row of a project card's task preview. */
export type TaskPreview = {
  id: string;
  title: string;
  image: string | null;
  isSubtask: boolean;
  depth: number;
  done: boolean;
  dueDate: string | null;
};

function firstImage(description: string | undefined): string | null {
  const image = decodeDescription(description).blocks.find((block) => block.type === 'image' && block.text);
  return image?.text ?? null;
}

const previewOf = (task: Task, depth: number, fallbackTitle: string): TaskPreview => ({
  id: task._id,
  title: task.title || fallbackTitle,
  image: firstImage(task.description),
  isSubtask: depth > 0,
  depth,
  done: task.status === 'done',
  dueDate: task.dueDate || null,
});

/** Every task once, each branch below its root. */
export function orderedTaskPreviews(
  tasks: readonly Task[] | null | undefined,
  fallbackTitle = '',
): TaskPreview[] {
  const sorted = sortTasks(tasks);
  const children = childrenByParent(sorted);
  const previews = new Map<string, TaskPreview>();

  function appendBranch(task: Task, depth: number) {
    const id = String(task._id);
    if (previews.has(id)) return;
    previews.set(id, previewOf(task, depth, fallbackTitle));
    for (const child of children.get(id) ?? []) appendBranch(child, depth + 1);
  }

  for (const root of topLevelTasks(sorted)) appendBranch(root, 0);
  return [...previews.values()];
}
