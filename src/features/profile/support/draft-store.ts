import { createTurns } from '@/data/concurrency/in-turn';
import { readStoredValue } from '@/data/stored-value';
import { now } from '@/platform/clock';
import type { DeviceDetails } from '@/platform/device-details';
import { bytesOf } from '@/platform/files/base64';
import { fileSize, readFile } from '@/platform/files/cache-files';
import { keptFiles } from '@/platform/files/kept-files';
import { random } from '@/platform/random-id';
import { keyValueStore } from '@/platform/storage/key-value-store';

/** A file of a request, copied to where it stays until the request is sent. */
export type SupportAttachment = { uri: string; name: string; type: string; size: number };

/** A request that the server doesn't have yet, or not all of it. */
export type SupportDraft = {
  id: string;
  /** The idempotency key for all tries, so that the request is made once. */
  clientOperationId: string;
  createdAt: string;
  subject: string;
  description: string;
  workspaceId: string | null;
  attachments: SupportAttachment[];
  includeDeviceInfo: boolean;
  deviceInfo: DeviceDetails | null;
  serverTicketId?: string;
  uploadedAttachmentUris?: string[];
};

type NewDraft = Omit<SupportDraft, 'id' | 'clientOperationId' | 'createdAt'> & Partial<SupportDraft>;

export const MAX_FILE_BYTES = 10 * 1024 * 1024;
export const FILE_TOO_LARGE = 'SUPPORT_FILE_TOO_LARGE';
const GONE = 'Attachment is no longer available';
const LONGEST_NAME = 100;

const keyOf = (userId: string): string => `support_drafts_v1:${userId || 'anonymous'}`;
const randomPart = (length: number): string =>
  random()
    .toString(36)
    .slice(2, 2 + length);
const cleanName = (text?: string | null): string =>
  (text || 'file').replace(/[^A-Za-z0-9._-]/g, '_').slice(-LONGEST_NAME) || 'file';

// One step at a time, since each reads and writes the whole list.
const inTurn = createTurns();

const read = (userId: string): Promise<SupportDraft[]> => readStoredValue(keyOf(userId), []);

const write = (userId: string, drafts: SupportDraft[]): Promise<void> =>
  keyValueStore.set(keyOf(userId), JSON.stringify(drafts));

/** The user's drafts, the last saved first. */
export const listSupportDrafts = (userId: string): Promise<SupportDraft[]> => inTurn(() => read(userId));

export const saveSupportDraft = (userId: string, draft: NewDraft): Promise<SupportDraft> =>
  inTurn(async () => {
    const time = now();
    const saved: SupportDraft = {
      ...draft,
      id: draft.id || `support-${time}-${randomPart(6)}`,
      clientOperationId: draft.clientOperationId || `mobile-support-${time}-${randomPart(8)}`,
      createdAt: draft.createdAt || new Date(time).toISOString(),
    };
    const others = (await read(userId)).filter(({ id }) => id !== saved.id);
    await write(userId, [saved, ...others]);
    return saved;
  });

/** Removes a draft and its files. */
export const removeSupportDraft = (
  userId: string,
  draftId: string,
  { deleteFiles = true } = {},
): Promise<SupportDraft | null> =>
  inTurn(async () => {
    const drafts = await read(userId);
    await write(
      userId,
      drafts.filter(({ id }) => id !== draftId),
    );
    const removed = drafts.find(({ id }) => id === draftId) ?? null;
    if (removed && deleteFiles) for (const file of removed.attachments) await forgetAttachment(file);
    return removed;
  });

export const forgetAttachment = ({ uri }: SupportAttachment): Promise<void> =>
  keptFiles.delete(uri).catch(() => undefined);

type Source = { uri: string; name?: string | null; type?: string | null; size?: number };

/** Copies a file into the app's own storage: its source, such as a camera picture, may be deleted. */
export async function stageSupportAttachment({
  uri,
  name,
  type,
  size: known,
}: Source): Promise<SupportAttachment> {
  const gone = () => {
    throw new Error(GONE);
  };
  if ((known ?? (await fileSize(uri).catch(gone))) > MAX_FILE_BYTES) throw new Error(FILE_TOO_LARGE);
  const content = await readFile(uri).catch(gone);
  const size = bytesOf(content);
  if (size > MAX_FILE_BYTES) throw new Error(FILE_TOO_LARGE);
  const clean = cleanName(name ?? uri.split('/').at(-1));
  const staged = `support-${now()}-${randomPart(5)}-${clean}`;
  await keptFiles.write(staged, content);
  return { uri: staged, name: clean, type: (type || 'application/octet-stream').toLowerCase(), size };
}

/** An attachment as it is sent. */
export async function attachmentPayload({ uri, name, type }: SupportAttachment) {
  const content = await keptFiles.read(uri).catch(() => {
    throw new Error(GONE);
  });
  return { name, type, data: `data:${type};base64,${content}` };
}
