import type { Api, Call } from '../calls.ts';
import { againstRule, forbidden, gone, Refusal, unreadable } from '../refusals.ts';
import { bytesKey, needOwner, ownerRecord, removeFile } from '../rules/files.ts';
import { find } from '../rules/records.ts';
import type { StoredFile } from '../store/types.ts';

const maxBytes = 10 * 1024 * 1024;

export function fileCalls(api: Api) {
  api.post('/api/files', (call) => {
    const { env, user, body } = call;
    const ownerKey = body.needText('taskId');
    needOwner(call, ownerKey);
    const { type, bytes } = readDataUrl(body.needText('data'));
    const file = env.data.files.put({
      // Whoever is signed in and knows it can read the file.
      id: env.chance(),
      ownerKey,
      name: body.text('name')?.trim() || 'file',
      type: [body.text('type') ?? '', type].find(isMediaType) ?? 'application/octet-stream',
      size: bytes.length,
      uploaderId: user.id,
      createdAt: env.stamp(),
    });
    env.data.store.setBlob(bytesKey(file.id), bytes);
    return showFile(call, file, file.type.startsWith('image/'));
  });

  api.get('/api/files', (call) => {
    const { env, query } = call;
    if (query.checklistId) {
      const { id } = find(call, 'checklist', query.checklistId);
      return filesOfChecklist(call, id).map((file) => showFile(call, file, true));
    }
    if (!query.taskId) throw unreadable('Please say whose files you want.');
    needOwner(call, query.taskId);
    return env.data.files.by('owner', query.taskId).map((file) => showFile(call, file, true));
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
    if (file.uploaderId !== user.id && !(owner && viewer.can(owner, 'edit'))) throw forbidden();
    removeFile(call, file);
    return { ok: true };
  });
}

export const filesOfChecklist = ({ env }: Call, checklistId: string): StoredFile[] =>
  [...env.data.files.all()].filter((file) => file.ownerKey.startsWith(`checklist:${checklistId}:`));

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
