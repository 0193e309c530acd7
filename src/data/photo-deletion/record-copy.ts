import { api } from '../api';
import { statusOf } from '../connection/failure';
import { type Fields, onlySaved } from '../offline';
import type { Checklist, Id } from '../records';
import { serverFileIdOf } from './file-id';

/** The note or checklist that showed a photo. */
export type PhotoOwner = { type: 'note' | 'checklist'; id: Id };

type Copy = { record: object; fileIds: Id[] };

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

/** The record as the server has it. Null if the file belongs to another one, as a copied photo's does. */
export async function ownerOf({ type, id }: PhotoOwner, fileId: Id): Promise<object | null> {
  const { record, fileIds } = await COPIES[type](id);
  return fileIds.includes(fileId) ? record : null;
}

export const isShownIn = (record: object, fileId: Id): boolean => JSON.stringify(record).includes(fileId);

/**
 * Takes a photo out of a checklist that was just read. False if that has to be tried again: somebody else has changed
 * the list since, or there was no answer.
 */
export async function takeOut({ _id, __v, items = [] }: Checklist, fileId: Id): Promise<boolean> {
  const before = items
    .filter(({ isArchived }) => !isArchived)
    .map((item): Fields => ({ _id: item._id, ...onlySaved(item) }));
  const isOther = (image: unknown) => serverFileIdOf(image) !== fileId;
  const after = before.map((item) => ({
    ...item,
    images: ((item.images ?? []) as unknown[]).filter(isOther),
  }));
  const body = { items: after as Checklist['items'], baseRevision: __v };
  try {
    const answer = await api.updateChecklist(_id, body, { base: { items: before } });
    return !answer.syncStatus;
  } catch (error) {
    if (statusOf(error) === 409) return false;
    throw error;
  }
}
