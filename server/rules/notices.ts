import type { Call } from '../calls.ts';
import type { Env } from '../env.ts';
import type { Content, Notification } from '../store/types.ts';
import { nameOf } from './changes.ts';
import { Viewer } from './viewer.ts';

type Notice = Pick<Notification, 'type' | 'title' | 'body'> & {
  about?: Content;
  resourceType?: string;
  resourceId?: string;
  data?: Record<string, unknown>;
};

/** Notifies people of what the caller did, but never the caller. */
export function notify(call: Call, userIds: Iterable<string>, notice: Notice) {
  const others = [...userIds].filter((id) => id !== call.user.id);
  tell(call.env, others, notice);
}

/** Notifies people of something that no user did, such as a reminder that is due. */
export function tell(env: Env, userIds: Iterable<string>, notice: Notice) {
  const { about, data = {}, ...texts } = notice;
  for (const userId of new Set(userIds)) {
    if (!env.data.users.get(userId)) continue;
    // Some may have lost access to the record by now.
    const viewer = new Viewer(env.data, userId);
    if (about && !isSeen(viewer, about, texts.resourceId)) continue;
    env.data.notifications.put({
      resourceType: about?.kind ?? null,
      resourceId: about?.id ?? null,
      ...texts,
      id: env.id(),
      userId,
      data,
      context: about ? contextOf(viewer, about) : {},
      createdAt: env.stamp(),
      readAt: null,
    });
  }
}

/** What is about one item of a list is only for those who see that item. */
function isSeen(viewer: Viewer, about: Content, resourceId?: string): boolean {
  const item = about.kind === 'checklist' && about.items.find(({ id }) => resourceId === `${about.id}:${id}`);
  return item ? viewer.can(about, 'view') || !!viewer.ownActions(about, item) : viewer.hasPart(about);
}

/** Where a record lies, as far as the person may know. */
export function contextOf(viewer: Viewer, record: Content): Notification['context'] {
  const workspace = viewer.data.workspaces.get(record.workspaceId);
  const { project, task } = viewer.placeOf(record);
  return {
    ...(workspace ? { workspace: { type: workspace.type, name: workspace.name } } : {}),
    ...(project ? { project: { id: project.id, name: project.name } } : {}),
    ...(task ? { task: { title: task.title } } : {}),
  };
}

/** Notifies people who were just assigned to a record or given a share in it; for a task, only assignees. */
export function tellNewPeople(call: Call, before: Content | null, after: Content) {
  if (before && before.people === after.people && before.shares === after.shares) return;
  const known = new Set(before ? peopleOf(before) : []);
  const fresh = peopleOf(after).filter((id) => !known.has(id));
  if (after.kind === 'task') {
    notify(call, fresh, {
      type: 'task_assigned',
      title: 'New task for you',
      body: `${call.user.fullName} assigned you to “${nameOf(after)}”.`,
      about: after,
    });
    return;
  }
  tellOfShare(call, fresh, after);
}

export const tellOfShare = (call: Call, userIds: string[], about: Content) =>
  notify(call, userIds, {
    type: 'resource_shared',
    title: `A ${about.kind} was shared with you`,
    body: `${call.user.fullName} shared “${nameOf(about)}” with you.`,
    about,
  });

const peopleOf = ({ kind, people, shares }: Content) =>
  kind === 'task' ? people : [...people, ...shares.map((share) => share.userId)];
