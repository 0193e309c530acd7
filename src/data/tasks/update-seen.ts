import { api } from '../api';
import { ApiError } from '../http';
import type { Id, Task } from '../records';
import type { Session } from '../session';

/** Others have sent the work back since the person saw it. */
export class SentBack extends Error {
  override name = 'SentBack';
  readonly task: Task;

  constructor(task: Task) {
    super(task.reviewNote ?? '');
    this.task = task;
  }
}

const timesSentBack = (task?: Task): number => task?.revisionCount ?? 0;

/** By task, the last change of its status made here. */
const newest = new Map<Id, Partial<Task>>();

/**
 * Changes a task that the screen shows as `seen`. "Done" also ends a review, so it throws `SentBack` if others
 * have sent the work back since: the person doesn't know what is wrong with it. `session` is for a change that
 * may be sent after the sign-out.
 */
export async function updateSeenTask(
  id: Id,
  fields: Partial<Task>,
  seen?: Task,
  session?: Session,
): Promise<Task> {
  const update = (revision?: number) =>
    api.updateTask({ id, ...fields, baseRevision: revision }, { base: seen, session });
  if (fields.status) newest.set(id, fields);
  if (fields.status !== 'done') return update();
  try {
    return await update(seen?.__v);
  } catch (error) {
    const present = error instanceof ApiError && (error.serverData as Task | undefined);
    if (!present) throw error;
    if (timesSentBack(present) > timesSentBack(seen)) throw new SentBack(present);
    // Sent again, it would come after what the person has corrected it to meanwhile.
    return newest.get(id) === fields ? update() : present;
  }
}
