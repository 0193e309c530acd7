import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import type { ProjectView } from './task-store';

/** The id under which the screen lists a task now: one made offline gets another from the server. */
export const presentId = ({ index }: ProjectView, id: Id): Id => (index.get(id) ? id : serverIdOf(id));

/** Whether the screen lists a task: somebody else may have deleted it, or moved it to another project. */
export const isPresent = (view: ProjectView, id: Id): boolean =>
  view.index.get(presentId(view, id)) !== undefined;
