import type { Id } from '@/data/records';
import { textOf } from '@/shell/route-params';

type Params = Record<string, string | string[] | undefined>;

/** What the address of the screen says. */
export type NoteRoute = {
  /** None for a new note. */
  id: Id | null;
  isTrash: boolean;
  workspaceId: Id;
  projectId: Id;
  taskId: Id;
  projectName: string;
  taskTitle: string;
  /** For the label that leads to the project. */
  params: Params;
};

export function readRoute(params: Params): NoteRoute {
  const read = (name: string) => textOf(params[name]);
  return {
    id: read('id') || null,
    isTrash: read('trash') === '1',
    workspaceId: read('workspaceId'),
    projectId: read('projectId'),
    taskId: read('taskId'),
    projectName: read('projectName'),
    taskTitle: read('taskTitle'),
    params,
  };
}

/** A note without a title is named after what it belongs to. */
export function fallbackTitle({ taskTitle, projectName }: NoteRoute, otherwise: string): string {
  const owner = (taskTitle || projectName).trim();
  return owner ? `${owner} Not` : otherwise;
}
