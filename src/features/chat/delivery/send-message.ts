import { api, type Comment } from '@/data/api';
import { resolveFileUrl } from '@/data/files/file-references';
import { contents } from './contents';
import type { PendingComment, Upload } from './pending-comment';

type Payload = PendingComment['_payload'];

type Sending = {
  /** Makes one call to the server. Throws once the sender has signed out. */
  call: <T>(work: () => Promise<T>) => Promise<T>;
  /** Called after each upload, so that another try sends only what is missing. */
  onUploaded: (payload: Payload) => void;
  /** Called when all files are uploaded. The message is sent once this resolves. */
  onReady: () => Promise<void>;
};

/** Uploads the files that the server doesn't have yet, then sends the message. */
export async function sendMessage(
  message: PendingComment,
  { call, onUploaded, onReady }: Sending,
): Promise<Comment> {
  const { _thread: thread, authorName, text } = message;
  let payload = message._payload;
  const place = { resourceType: thread.type, resourceId: thread.id };

  const upload = async ({ file, name, type, key }: Upload) => {
    const data = `data:${type};base64,${await contents.read(file)}`;
    const fields = { taskId: thread.id, ...place, name, type, data };
    return call(() => api.uploadFile(fields, { idempotencyKey: key }));
  };

  if (payload.image && !payload.image.uploaded) {
    const stored = await upload(payload.image);
    const imageUrl = stored._id ? `/api/files/${stored._id}` : resolveFileUrl(stored);
    payload = { ...payload, image: { ...payload.image, uploaded: { imageUrl } } };
    onUploaded(payload);
  }
  if (payload.attachment && !payload.attachment.uploaded) {
    const { name, type, size } = payload.attachment;
    const stored = await upload(payload.attachment);
    const uploaded = {
      fileId: stored.fileId ?? stored._id,
      fileUrl: resolveFileUrl(stored),
      fileName: stored.name ?? name,
      fileType: stored.type ?? type,
      fileSize: stored.size ?? size,
    };
    payload = { ...payload, attachment: { ...payload.attachment, uploaded } };
    onUploaded(payload);
  }
  await onReady();
  const { image, attachment, replyToId, key } = payload;
  const files = { imageUrl: null, ...image?.uploaded, ...attachment?.uploaded };
  return call(() =>
    api.createComment({ ...place, authorName, text, ...files, replyToId }, { idempotencyKey: key }),
  );
}
