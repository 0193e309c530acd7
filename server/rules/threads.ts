import type { Call } from '../calls.ts';
import { forbidden, gone, Refusal, unreadable } from '../refusals.ts';
import type { Comment, Content, DirectConversation, Item, Quote } from '../store/types.ts';
import { peopleWith } from './audience.ts';
import { nameOf } from './changes.ts';
import { actionsOn, findItem } from './item-access.ts';
import { find, findToChange } from './records.ts';
import { stateOf } from './scope.ts';
import type { Viewer } from './viewer.ts';

/** A place where people write to each other. */
export interface Thread {
  resourceType: string;
  resourceId: string;
  name: string;
  /** What it is about; direct messages are about nothing. */
  about?: Content;
  /** The item of the list that it is about. */
  item?: Item;
  conversation?: DirectConversation;
  readers: () => string[];
}

export const threadKey = ({ resourceType, resourceId }: Pick<Thread, 'resourceType' | 'resourceId'>) =>
  `${resourceType}:${resourceId}`;

/** A thread that the caller may take part in. What lies in the trash can still be read. */
export function findThread(
  call: Call,
  type: string | undefined,
  id: string | null | undefined,
  forReading = false,
): Thread {
  const { env, user } = call;
  const thread = { resourceType: type ?? '', resourceId: id ?? '' };
  if (type === 'direct') {
    const conversation = env.data.conversations.get(id);
    if (!conversation) throw gone('conversation');
    if (!conversation.userIds.includes(user.id)) throw forbidden();
    return { ...thread, name: user.fullName, conversation, readers: () => conversation.userIds };
  }
  if (type === 'checklistItem') {
    const [checklistId, itemId] = thread.resourceId.split(':');
    const { checklist, item, actions } = findItem(call, checklistId, itemId);
    if (!forReading && checklist.deletedAt) throw gone('checklist');
    if (!forReading && !actions.includes('comment')) throw forbidden();
    const own = item.assignees.map((row) => row.userId);
    const readers = () => [...peopleWith(env.data, checklist, 'view'), ...own];
    const resourceId = `${checklist.id}:${item.id}`;
    return { ...thread, resourceId, name: item.text, about: checklist, item, readers };
  }
  if (type !== 'task' && type !== 'note' && type !== 'checklist') throw unreadable('Nobody can write here.');
  const about = forReading ? find(call, type, id) : findToChange(call, type, id, 'view');
  return { ...thread, name: nameOf(about), about, readers: () => peopleWith(env.data, about, 'view') };
}

/** Whether a thread about this record or item is among the person's conversations. */
export function isTalkedAbout(viewer: Viewer, about: Content, item?: Item): boolean {
  const project = about.kind === 'task' ? viewer.data.projects.get(about.projectId) : undefined;
  if ([about, project].some((record) => record && stateOf(record) !== 'active')) return false;
  if (about.kind !== 'checklist' || !item) return viewer.can(about, 'view');
  return !item.isArchived && actionsOn(viewer, about, item).includes('comment');
}

/** Whether the thread is among the caller's conversations, and has messages. */
export function isConversation(call: Call, key: string): boolean {
  if (call.env.data.comments.by('thread', key).length === 0) return false;
  const [type, ...id] = key.split(':');
  try {
    const { about, item } = findThread(call, type, id.join(':'), true);
    return !about || isTalkedAbout(call.viewer, about, item);
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
}

function showQuote(viewer: Viewer, { authorId, ...quote }: Quote) {
  const author = authorId ?? viewer.data.comments.get(quote.commentId)?.authorId;
  if (!author) return quote;
  const { name: authorName, email: authorEmail } = viewer.person(author);
  return { ...quote, authorName, authorEmail };
}

/** Always the same keys in the same order: the app compares messages as JSON texts. */
export function showComment({ viewer }: Call, comment: Comment) {
  const author = viewer.person(comment.authorId);
  return {
    _id: comment.id,
    authorEmail: author.email,
    authorName: author.name,
    text: comment.text,
    imageUrl: comment.imageUrl,
    fileId: comment.fileId,
    fileUrl: comment.fileUrl,
    fileName: comment.fileName,
    fileType: comment.fileType,
    fileSize: comment.fileSize,
    reactions: comment.reactions.map(({ emoji, userId }) => ({
      emoji,
      userEmail: viewer.person(userId).email,
    })),
    replyTo: comment.replyTo && showQuote(viewer, comment.replyTo),
    isEdited: comment.isEdited,
    createdAt: comment.createdAt,
  };
}
