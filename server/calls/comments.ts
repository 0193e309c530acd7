import type { Api, Call } from '../calls.ts';
import { againstRule, forbidden, gone } from '../refusals.ts';
import { removeFiles } from '../rules/files.ts';
import { notify } from '../rules/notices.ts';
import { findThread, showComment, type Thread, threadKey } from '../rules/threads.ts';
import type { Comment, Quote, StoredFile, User } from '../store/types.ts';

export function commentCalls(api: Api) {
  api.get('/api/comments', (call) => {
    const thread = findThread(call, call.query.resourceType, call.query.resourceId, true);
    return call.env.data.comments.by('thread', threadKey(thread)).map((row) => () => showComment(call, row));
  });

  api.post('/api/comments', write);

  api.patch('/api/comments', (call) => {
    const { env, user, body } = call;
    const comment = findComment(call);
    if (body.text('action') === 'reaction') return react(call, comment);
    if (comment.authorId !== user.id) throw forbidden('You can only change your own messages.');
    const text = body.changing(comment).needText('text');
    const edited = env.data.comments.put({ ...comment, text, isEdited: true });
    // Some may have lost access to the thread by now.
    const readers = findThread(call, comment.resourceType, comment.resourceId).readers();
    for (const notice of env.data.notifications.by('comment', comment.id))
      if (readers.includes(notice.userId))
        env.data.notifications.put({ ...notice, body: noticeText(user, edited) });
    return showComment(call, edited);
  });

  api.delete('/api/comments', (call) => {
    const comment = findComment(call);
    if (comment.authorId !== call.user.id) throw forbidden('You can only delete your own messages.');
    const { comments, notifications } = call.env.data;
    comments.delete(comment.id);
    for (const { id } of notifications.by('comment', comment.id)) notifications.delete(id);
    removeFiles(call, uploadedFor(call, comment));
    return { ok: true };
  });
}

function findComment(call: Call): Comment {
  const comment = call.env.data.comments.get(call.body.reference('id'));
  if (!comment) throw gone('message');
  findThread(call, comment.resourceType, comment.resourceId);
  return comment;
}

/** The message's own files. It may also name those of others, since their addresses come with the request. */
function uploadedFor({ env }: Call, { imageUrl, fileId, authorId, resourceId }: Comment): StoredFile[] {
  const ids = [imageUrl?.split('/').at(-1), fileId];
  const files = env.data.files.by('owner', resourceId);
  return files.filter(({ id, uploaderId }) => uploaderId === authorId && ids.includes(id));
}

function write(call: Call) {
  const { env, user, body } = call;
  const thread = findThread(call, body.text('resourceType'), body.reference('resourceId'));
  const messages = env.data.comments.by('thread', threadKey(thread));
  const quoted = messages.find((row) => row.id === body.reference('replyToId'));
  const optional = (name: string) => body.text(name) || null;
  const comment: Comment = {
    id: env.id(),
    resourceType: thread.resourceType,
    resourceId: thread.resourceId,
    authorId: user.id,
    text: body.text('text')?.trim() ?? '',
    imageUrl: optional('imageUrl'),
    fileId: optional('fileId'),
    fileUrl: optional('fileUrl'),
    fileName: optional('fileName'),
    fileType: optional('fileType'),
    fileSize: body.number('fileSize') ?? null,
    reactions: [],
    replyTo: quoted ? quoteOf(quoted) : null,
    isEdited: false,
    createdAt: env.stamp(),
  };
  if (!comment.text && !comment.imageUrl && !comment.fileUrl) throw againstRule('Please write something.');
  env.data.comments.put(comment);
  if (thread.conversation) {
    env.data.conversations.put({ ...thread.conversation, updatedAt: comment.createdAt });
  }
  tell(call, thread, comment, quoted);
  return showComment(call, comment);
}

const quoteOf = ({ id, authorId, text, imageUrl, fileName }: Comment): Quote => ({
  commentId: id,
  authorId,
  text,
  imageUrl,
  fileName,
});

export function noticeText(author: User, { resourceType, text, fileName }: Comment) {
  const said = text || fileName || 'a picture';
  return resourceType === 'direct' ? said : `${author.fullName}: ${said}`;
}

function tell(call: Call, thread: Thread, comment: Comment, quoted: Comment | undefined) {
  const { resourceType, resourceId, about } = thread;
  const data = { resourceType, resourceId, commentId: comment.id };
  const place = { about, resourceType, resourceId, data, body: noticeText(call.user, comment) };
  if (thread.conversation) {
    notify(call, thread.readers(), {
      type: 'direct_message_created',
      title: call.user.fullName,
      ...place,
    });
    return;
  }
  const readers = thread.readers();
  const author = quoted && readers.includes(quoted.authorId) ? [quoted.authorId] : [];
  notify(call, author, { type: 'reply_created', title: thread.name, ...place });
  const others = readers.filter((id) => !author.includes(id));
  notify(call, others, { type: 'comment_created', title: thread.name, ...place });
}

/** Each person has one reaction; sending the same one again removes it. */
function react(call: Call, comment: Comment) {
  const { env, user, body } = call;
  const emoji = body.needText('emoji');
  const own = comment.reactions.find((row) => row.userId === user.id);
  const others = comment.reactions.filter((row) => row !== own);
  const reactions = own?.emoji === emoji ? others : [...others, { emoji, userId: user.id }];
  return showComment(call, env.data.comments.put({ ...comment, reactions }));
}
