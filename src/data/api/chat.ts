/*
 * Reads and writes the messages of threads, and lists the conversations around them. A thread is
 * named by a resource type and a resource id, which reading puts in the address. Editing, reacting
 * and deleting name the message by `id` in the body and go to the same address as a new message.
 * None of these writes goes through `sendInTurn`, so a caller that needs one to land before
 * another has to await it.
 */
import type { Id, IsoTime, Person, Workspace } from '../records';
import {
  dataOrBody,
  type Fields,
  get,
  type LookUp,
  lookUp,
  type Ok,
  path,
  type Saving,
  send,
  UNMERGED,
} from './call';

/** What a thread belongs to. The id of an item's thread is "<checklist>:<item>". */
export type ThreadType = 'task' | 'note' | 'checklist' | 'checklistItem' | 'direct';

export type CommentReaction = { emoji: string; userEmail: string };

/** The message that a reply quotes, as it was when the reply was sent. */
export type CommentReply = {
  commentId: Id;
  authorName?: string;
  authorEmail?: string;
  text?: string;
  imageUrl?: string | null;
  fileName?: string | null;
};

export type Comment = {
  _id: Id;
  authorEmail: string;
  authorName?: string;
  text?: string;
  imageUrl?: string | null;
  fileId?: Id | null;
  fileUrl?: string | null;
  fileName?: string | null;
  fileType?: string | null;
  fileSize?: number | null;
  reactions?: CommentReaction[];
  replyTo?: CommentReply | null;
  isEdited?: boolean;
  createdAt: IsoTime;
};

/**
 * `getComments` spells this address out again, because `path` encodes whatever is inserted: this
 * constant would become "%2Fapi%2Fcomments".
 */
const COMMENTS = '/api/comments';

/** The thread, oldest message first. `unmerged` asks the server even while the same read is in flight. */
export const getComments = (
  resourceId: Id,
  resourceType: ThreadType = 'task',
  { unmerged = false, ...options }: LookUp & { unmerged?: boolean } = {},
) =>
  get<Comment[]>(path`/api/comments?resourceType=${resourceType}&resourceId=${resourceId}`, {
    ...lookUp(options),
    ...(unmerged ? UNMERGED : {}),
  });

export const createComment = (fields: Fields, saving?: Saving) =>
  send<Comment>('POST', COMMENTS, fields, saving);
export const editComment = (commentId: Id, text: string) =>
  send<Comment>('PATCH', COMMENTS, { id: commentId, text });
/**
 * Uses the same PATCH as an edit. `action: 'reaction'` tells them apart, as an edit sends `text`
 * and no action.
 */
export const reactToComment = (commentId: Id, emoji: string) =>
  send<Comment>('PATCH', COMMENTS, { id: commentId, action: 'reaction', emoji });
export const deleteComment = (commentId: Id) => send<Ok>('DELETE', COMMENTS, { id: commentId });

export type Conversation = {
  _id: Id;
  /** "<resourceType>:<resourceId>" */
  chatKey: string;
  resourceType: ThreadType;
  /**
   * For an item's thread this holds a colon itself: item i1 of checklist c1 has "c1:i1", and so
   * the `chatKey` "checklistItem:c1:i1". Splitting that key at every colon gives three parts, not
   * two.
   */
  resourceId: Id;
  chatTitle: string;
  projectName?: string;
  workspaceName?: string;
  workspaceId?: Id;
  lastMessage?: Partial<Comment> | null;
  createdAt?: IsoTime;
  updatedAt?: IsoTime;
};

export type ConversationSummaries = {
  items: Conversation[];
  /** Every thread in which the user may write, also without messages. */
  availableItems?: Conversation[];
  users?: Person[];
  workspaces?: Workspace[];
  currentUserEmail?: string;
  unreadKeys?: string[];
  unreadCounts?: Record<string, number>;
  updatedAt?: number;
};

/**
 * Accepts `{ data: { items } }` as well as a bare `{ items }`.
 */
export const getConversationSummaries = () =>
  get('/api/me/conversations').then(dataOrBody<ConversationSummaries>);

export type DirectConversation = { _id: Id; otherUser?: Person; updatedAt?: IsoTime };

const DIRECT = '/api/direct-conversations';
/**
 * A 404 counts as having no direct conversations, so the caller gets an empty list instead of an
 * error.
 */
export const getDirectConversations = () => get<DirectConversation[]>(DIRECT, { fallbackOn404: [] });
export const openDirectConversation = (recipientEmail: string) =>
  send<DirectConversation>('POST', DIRECT, { recipientEmail });
