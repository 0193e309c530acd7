import type { Id } from '@/data/records';
import { textOf } from './route-params';

type Params = Record<string, string | string[] | undefined>;

/** The route parameters of a note's or a checklist's screen. */
export type WrittenRoute = {
  /** Null for a new record. */
  id: Id | null;
  isTrash: boolean;
  workspaceId: Id;
  projectId: Id;
  taskId: Id;
  projectName: string;
  taskTitle: string;
  /** All parameters, for the label that links to the project. */
  params: Params;
};

export function readWrittenRoute(params: Params): WrittenRoute {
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
