import type { Api, Call } from '../calls.ts';
import { forbidden, gone, unreadable } from '../refusals.ts';
import {
  bytesKey,
  needOwner,
  needOwnerToChange,
  ownerRecord,
  removeFiles,
  takeFile,
} from '../rules/files.ts';
import { find } from '../rules/records.ts';
import type { StoredFile } from '../store/types.ts';

export function fileCalls(api: Api) {
  api.post('/api/files', (call) => {
    const ownerKey = call.body.needText('taskId');
    needOwnerToChange(call, ownerKey);
    const file = takeFile(call, ownerKey);
    return showFile(call, file, file.type.startsWith('image/'));
  });

  api.get('/api/files', (call) => {
    const { env, query } = call;
    if (query.checklistId) {
      const { id } = find(call, 'checklist', query.checklistId);
      return showFiles(call, filesOfChecklist(call, id));
    }
    if (!query.taskId) throw unreadable('Please say whose files you want.');
    needOwner(call, query.taskId);
    return showFiles(call, env.data.files.by('owner', query.taskId));
  });

  api.bytes('/api/files/:fileId', ({ env, params }) => {
    const file = env.data.files.get(params.fileId);
    const bytes = file && env.data.store.blob(bytesKey(file.id));
    if (!bytes) throw gone('file');
    return { type: file.type, bytes: bytes as Uint8Array<ArrayBuffer> };
  });

  api.delete('/api/files', (call) => {
    const { env, user, viewer, body } = call;
    const file = env.data.files.get(body.reference('id'));
    if (!file) throw gone('file');
    const owner = ownerRecord(call, file.ownerKey);
    const isOwn = file.uploaderId === user.id && (!owner || viewer.hasPart(owner));
    if (!isOwn && !(owner && viewer.can(owner, 'edit'))) throw forbidden();
    removeFiles(call, [file]);
    return { ok: true };
  });
}

export const filesOfChecklist = ({ env }: Call, checklistId: string): StoredFile[] =>
  [...env.data.files.all()].filter((file) => file.ownerKey.startsWith(`checklist:${checklistId}:`));

/** In bytes. Files beyond that come without their content: each can be asked for by itself. */
const mostData = 60 * 1024 * 1024;

function showFiles(call: Call, files: StoredFile[]) {
  let size = 0;
  return files.map((file) => {
    size += file.size;
    const withData = size <= mostData;
    return () => showFile(call, file, withData);
  });
}

function showFile({ env }: Call, file: StoredFile, withData: boolean) {
  const { id, name, type, size, ownerKey, createdAt } = file;
  const shown = {
    _id: id,
    fileId: id,
    url: `/api/files/${id}`,
    name,
    type,
    size,
    taskId: ownerKey,
    createdAt,
  };
  if (!withData) return shown;
  const bytes = Buffer.from(env.data.store.blob(bytesKey(id)) ?? '');
  return { ...shown, data: `data:${type};base64,${bytes.toString('base64')}` };
}
