import type { Call } from '../calls.ts';
import { forbidden, gone } from '../refusals.ts';
import type { Checklist, Content, StoredFile } from '../store/types.ts';
import { noAccess } from './records.ts';

/** The bytes of a file stay on disk. */
export const bytesKey = (id: string) => `file/${id}`;

export function removeFile({ env }: Call, file: StoredFile) {
  env.data.files.delete(file.id);
  env.data.store.setBlob(bytesKey(file.id), null);
}

/** The record that an owner key names: a thread or task by its id, others with their kind in front. */
export function ownerRecord({ env }: Call, key: string): Content | undefined {
  const { tasks, notes, checklists } = env.data;
  const id = key.replace(/^(note|checklist):/, '').split(':')[0];
  return tasks.get(id) ?? notes.get(id) ?? checklists.get(id);
}

/** Refuses who has nothing to do with what the key names. */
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
  const itemId = key.split(':').at(-1);
  const item = record.kind === 'checklist' ? record.items.find((row) => row.id === itemId) : undefined;
  if (!item || !viewer.ownActions(record as Checklist, item)) throw noAccess(viewer, record);
}

/** All files that belong to a record or its items. */
export function filesOf({ env }: Call, record: Content): StoredFile[] {
  const keys = [record.id, `${record.kind}:${record.id}`];
  if (record.kind === 'checklist') {
    for (const { id } of record.items) keys.push(`${record.id}:${id}`, `checklist:${record.id}:${id}`);
  }
  return keys.flatMap((key) => env.data.files.by('owner', key));
}
