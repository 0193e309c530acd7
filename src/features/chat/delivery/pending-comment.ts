import type { Comment } from '@/data/api';
import type { Id } from '@/data/records';
import type { ThreadRef } from '../thread/thread-ref';

/** A picture in the composer. */
export type ChatImage = { uri: string; base64: string };
/** A document in the composer. */
export type ChatAttachment = { name: string; type: string; size: number; base64: string };

/** The fields by which a message names a file that the server has. */
type UploadedFields = Pick<Comment, 'imageUrl' | 'fileId' | 'fileUrl' | 'fileName' | 'fileType' | 'fileSize'>;

/** A picture or document of a message, uploaded before the message is sent. */
export type Upload = {
  /** The name under which `contents` keeps the file. */
  file: string;
  name: string;
  type: string;
  size: number;
  /** The idempotency key for all tries, so that the server carries out the upload once. */
  key: string;
  /** Set once the server has the file. */
  uploaded?: UploadedFields;
};

/** A message that the server hasn't confirmed yet. */
export type PendingComment = Comment & {
  _status: 'sending' | 'failed';
  /** Why the server has refused it, in the server's words. */
  _refusal?: string;
  /** It was sent, and got no answer. Only stored until the user has seen that it failed. */
  _mayHaveArrived?: boolean;
  /** `FailedMessageNotice` opens the thread with this title. */
  _thread: ThreadRef & { title: string };
  _payload: {
    key: string;
    image: Upload | null;
    attachment: Upload | null;
    replyToId: Id | null;
  };
};

export const isPending = (message: Comment): message is PendingComment => '_status' in message;
