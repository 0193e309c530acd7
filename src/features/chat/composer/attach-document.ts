import { bytesOf } from '@/platform/files/base64';
import { fileSize, readFile } from '@/platform/files/cache-files';
import { chooseDocument } from '@/platform/files/document-picker';
import type { ChatAttachment } from '../delivery/pending-comment';
import {
  CHAT_DOCUMENT_TYPES,
  CHAT_FILE_MAX_BYTES,
  documentName,
  documentType,
  isAccepted,
} from '../rules/documents';

/** Thrown for a document that can't be attached. `reason` is also the key of its message. */
export class UnfitDocument extends Error {
  readonly reason: 'unsupported' | 'tooLarge';

  constructor(reason: UnfitDocument['reason']) {
    super(reason);
    this.reason = reason;
  }
}

/** Lets the user choose a document and reads it; null when they change their mind. */
export async function attachDocument(fallbackName: string): Promise<ChatAttachment | null> {
  const picked = await chooseDocument(Object.values(CHAT_DOCUMENT_TYPES));
  if (!picked) return null;
  const type = documentType(picked.name ?? '', picked.mimeType);
  if (!isAccepted(type)) throw new UnfitDocument('unsupported');
  const size = picked.size ?? (await fileSize(picked.uri));
  if (size > CHAT_FILE_MAX_BYTES) throw new UnfitDocument('tooLarge');
  const base64 = await readFile(picked.uri);
  // The size that the device reported may be wrong.
  const length = bytesOf(base64);
  if (length > CHAT_FILE_MAX_BYTES) throw new UnfitDocument('tooLarge');
  if (length === 0) throw new Error('Dosya boş');
  return { name: documentName(picked.name, type, fallbackName), type, size: length, base64 };
}
