import { api } from '../api';
import type { Id } from '../records';

/** The note or checklist that showed a photo. */
export type PhotoOwner = { type: 'note' | 'checklist'; id: Id };

type Copy = { record: unknown; fileIds: Id[] };

const COPIES: Record<PhotoOwner['type'], (id: Id) => Promise<Copy>> = {
  async note(id) {
    const record = await api.getNote(id, { optional: true });
    const files = await api.getFiles(`note:${id}`, { optional: true });
    return { record, fileIds: files.map(({ _id }) => String(_id)) };
  },
  async checklist(id) {
    const { checklist, files = [] } = await api.getChecklistDetail(id, { fresh: true });
    return { record: checklist, fileIds: files.map(({ _id }) => String(_id)) };
  },
};

/**
 * Whether the file belongs to the record, but isn't used in its current content. Any other file must stay: it
 * may be another record's, if the photo was copied, or the server may not know of the photo's removal.
 */
export async function isLeftOver({ type, id }: PhotoOwner, fileId: Id): Promise<boolean> {
  const { record, fileIds } = await COPIES[type](id);
  return fileIds.includes(fileId) && !JSON.stringify(record).includes(fileId);
}
