import type { Call } from '../calls.ts';
import { forbidden, gone, Refusal, unreadable } from '../refusals.ts';
import type { Comment, Content, DirectConversation } from '../store/types.ts';
import { peopleWith } from './audience.ts';
import { nameOf } from './changes.ts';
import { findItem } from './item-access.ts';
import { find, findToChange } from './records.ts';

/** A place where people write to each other. */
export interface Thread {
  resourceType: string;
  resourceId: string;
  name: string;
  /** What it is about; direct messages are about nothing. */
  about?: Content;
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
    return { ...thread, resourceId, name: item.text, about: checklist, readers };
  }
  if (type !== 'task' && type !== 'note' && type !== 'checklist') throw unreadable('Nobody can write here.');
  const about = forReading ? find(call, type, id) : findToChange(call, type, id, 'view');
  return { ...thread, name: nameOf(about), about, readers: () => peopleWith(env.data, about, 'view') };
}

/** Whether the caller can still open the thread in the app. */
export function isOpenThread(call: Call, key: string): boolean {
  const [type, ...id] = key.split(':');
  try {
    return !findThread(call, type, id.join(':'), true).about?.deletedAt;
  } catch (error) {
    if (error instanceof Refusal) return false;
    throw error;
  }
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
    replyTo: comment.replyTo,
    isEdited: comment.isEdited,
    createdAt: comment.createdAt,
  };
}
