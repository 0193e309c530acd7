/*
 * Stores one comment under a task that already exists and, for each address in `unreadBy`, an
 * unread notification that points to it. An unknown author throws before anything is written.
 */
import type { Env } from '../env.ts';
import { contextOf } from '../rules/notices.ts';
import { userByEmail } from '../rules/people/accounts.ts';
import { Viewer } from '../rules/viewer.ts';
import type { MessageSeed } from './types.ts';

/** A message below a task, with the notice for those who have yet to read it. */
export function plantMessage(env: Env, taskId: string, { from, text, at, unreadBy = [] }: MessageSeed) {
  const { data } = env;
  const task = data.tasks.get(taskId)!;
  const author = userByEmail(env, from);
  if (!author) throw new Error(`Nobody has the address ${from}`);
  // Spread into the comment, the notice and the notice's `data`, so all three name the same task.
  const thread = { resourceType: 'task', resourceId: taskId };
  const comment = data.comments.put({
    id: env.id(),
    ...thread,
    authorId: author.id,
    text,
    imageUrl: null,
    fileId: null,
    fileUrl: null,
    fileName: null,
    fileType: null,
    fileSize: null,
    reactions: [],
    replyTo: null,
    isEdited: false,
    createdAt: at,
  });
  for (const email of unreadBy) {
    const userId = userByEmail(env, email)?.id ?? '';
    // Dated like the message itself, not the time of seeding. The context is worked out through
    // the reader's own `Viewer`.
    data.notifications.put({
      id: env.id(),
      userId,
      type: 'comment_created',
      title: task.title,
      body: `${author.fullName}: ${text}`,
      ...thread,
      data: { ...thread, commentId: comment.id },
      context: contextOf(new Viewer(data, userId), task),
      createdAt: at,
      readAt: null,
    });
  }
}
