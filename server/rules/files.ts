import type { Call } from '../calls.ts';
import { againstRule, forbidden, gone, Refusal, unreadable } from '../refusals.ts';
import type { Data } from '../store/data.ts';
import type { Checklist, Content, StoredFile } from '../store/types.ts';
import { actionsOn } from './item-access.ts';
import { noAccess } from './records.ts';

/** The key under which a file's bytes are stored as a blob. */
export const bytesKey = (id: string) => `file/${id}`;

/** Stores the file that the request contains. */
export function takeFile({ env, user, body }: Call, ownerKey: string): StoredFile {
  const { type, bytes } = readDataUrl(body.needText('data'));
  const file = env.data.files.put({
    // Hard to guess, since any signed-in person who knows it can read the file.
    id: env.randomHex(),
    ownerKey,
    name: body.text('name')?.trim() || 'file',
    type: [body.text('type') ?? '', type].find(isMediaType) ?? 'application/octet-stream',
    size: bytes.length,
    uploaderId: user.id,
    createdAt: env.stamp(),
  });
  env.data.store.setBlob(bytesKey(file.id), bytes);
  return file;
}

/** Deletes files, except those that a note, an item or a message still shows: they belong there from now on. */
export function removeFiles({ env }: Call, files: StoredFile[]) {
  const shown = files.length > 0 ? placesOf(env.data, files) : new Map<string, string[]>();
  for (const file of files) {
    const places = shown.get(file.id) ?? [];
    if (places[0]) {
      const ownerKey = places.includes(file.ownerKey) ? file.ownerKey : places[0];
      env.data.files.put({ ...file, ownerKey });
      continue;
    }
    env.data.files.delete(file.id);
    env.data.store.setBlob(bytesKey(file.id), null);
  }
}

const fileIds = /(?<![\da-f])[\da-f]{24}(?![\da-f])/g;

/**
 * The owner keys of the notes, items and messages that name each file: a photo that was copied or quoted is still
 * the same file.
 * Reads everything once, however many files there are.
 */
function placesOf({ notes, checklists, comments }: Data, files: StoredFile[]): Map<string, string[]> {
  const places = new Map(files.map(({ id }) => [id, [] as string[]]));
  const read = (text: string, ownerKey: string) => {
    for (const id of new Set(text.match(fileIds))) places.get(id)?.push(ownerKey);
  };
  for (const { id, richContent, images } of notes.all())
    read(`${richContent} ${JSON.stringify(images)}`, `note:${id}`);
  for (const list of checklists.all()) {
    for (const { id, images } of list.items)
      if (images.length > 0) read(JSON.stringify(images), `checklist:${list.id}:${id}`);
  }
  for (const { resourceId, imageUrl, fileId, replyTo } of comments.all()) {
    if (imageUrl || fileId || replyTo) read(JSON.stringify([imageUrl, fileId, replyTo]), resourceId);
  }
  return places;
}

/**
 * The record that a file's owner key names: "ID" for files in its messages, "note:ID" or "checklist:ID" for
 * pictures in its content. The id of an item may follow.
 */
export function ownerRecord({ env }: Call, key: string): Content | undefined {
  const { tasks, notes, checklists } = env.data;
  const id = key.replace(/^(note|checklist):/, '').split(':')[0];
  return tasks.get(id) ?? notes.get(id) ?? checklists.get(id);
}

/** The item whose thread or pictures the key names. */
const itemOf = (checklist: Checklist, key: string) =>
  checklist.items.find(({ id }) => key.endsWith(`:${id}`));

/** Refuses callers without access to what the key names. */
export function needOwner(call: Call, key: string) {
  const { env, user, viewer } = call;
  if (key.startsWith('profile:')) {
    if (key.slice('profile:'.length).toLowerCase() !== user.email) throw forbidden();
    return;
  }
  const conversation = env.data.conversations.get(key);
  if (conversation) {
    if (!conversation.userIds.includes(user.id)) throw forbidden();
    return;
  }
  const record = ownerRecord(call, key);
  if (!record) throw gone();
  if (viewer.can(record, 'view')) return;
  const item = record.kind === 'checklist' && itemOf(record, key);
  if (!item || !viewer.ownActions(record, item)) throw noAccess(viewer, record);
}

/** As `needOwner`, for adding a file. Files shown in a note or an item need the right to edit it. */
export function needOwnerToChange(call: Call, key: string) {
  needOwner(call, key);
  if (!/^(note|checklist):/.test(key)) return;
  const record = ownerRecord(call, key) as Content;
  const item = record.kind === 'checklist' && itemOf(record, key);
  const mayEdit = item
    ? actionsOn(call.viewer, record, item).includes('edit')
    : call.viewer.can(record, 'edit');
  if (!mayEdit) throw forbidden();
}

/** All files that belong to a record or its items. */
export function filesOf({ env }: Call, record: Content): StoredFile[] {
  const keys = [record.id, `${record.kind}:${record.id}`];
  if (record.kind === 'checklist') {
    for (const { id } of record.items) keys.push(`${record.id}:${id}`, `checklist:${record.id}:${id}`);
  }
  return keys.flatMap((key) => env.data.files.by('owner', key));
}

const maxBytes = 10 * 1024 * 1024;

const isMediaType = (text: string) => /^[\w.+-]+\/[\w.+-]+$/.test(text);

function readDataUrl(url: string): { type: string; bytes: Uint8Array } {
  const comma = url.indexOf(',');
  const [scheme, type] = url.slice(0, Math.min(comma, 200)).split(/[:;]/);
  if (scheme !== 'data' || !url.slice(0, comma).endsWith(';base64'))
    throw unreadable('The file could not be read.');
  const bytes = Buffer.from(url.slice(comma + 1), 'base64');
  if (bytes.length > maxBytes) throw new Refusal(413, 'VALIDATION_FAILED', 'Files can have up to 10 MB.');
  if (bytes.length === 0) throw againstRule('The file is empty.');
  return { type: type ?? '', bytes };
}
