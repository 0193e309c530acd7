import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import type { ProjectView } from './task-store';

/** The id under which the screen lists a task now: one made offline gets another from the server. */
export const presentId = ({ index }: ProjectView, id: Id): Id => (index.get(id) ? id : serverIdOf(id));
