import type { Env } from '../../env.ts';
import type { Content, Reminder } from '../../store/types.ts';

/** What a reminder is about, for an item its checklist; undefined once it was deleted. */
export function sourceOf(env: Env, { source }: Pick<Reminder, 'source'>): Content | undefined {
  if (!source) return undefined;
  if (source.type !== 'checklistItem')
    return env.data.find(source.type === 'subtask' ? 'task' : (source.type as 'task'), source.id);
  const checklist = env.data.checklists.get(source.id);
  return checklist?.items.some((item) => item.id === source.itemId) ? checklist : undefined;
}

/**
 * Whether the reminder is about something in the trash. Until that is restored, the reminder is silent, and no
 * list has it. Tasks are in the trash with their project. Its notes and checklists aren't: the app goes on
 * showing them. A deleted workspace takes along what is about its content or for its members.
 */
export function isInTrash(env: Env, reminder: Reminder): boolean {
  const source = sourceOf(env, reminder);
  const record = source?.kind === 'task' ? env.data.projects.get(source.projectId) : source;
  const membersOf = reminder.audience.type === 'self' ? null : reminder.workspaceId;
  const workspaces = [source?.workspaceId, membersOf].map((id) => env.data.workspaces.get(id));
  return [record, ...workspaces].some((place) => !!place?.deletedAt);
}
