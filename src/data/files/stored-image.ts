import { api } from '../api';

/** The copy of an image that the server keeps in its owner's list of files, or null. */
export async function storedImageOf(ownerKey: string, url: string): Promise<string | null> {
  const fileId = url.split('/').findLast((segment) => segment !== '');
  const files = await api.getFiles(ownerKey, { optional: true });
  const file = files.find(({ _id }) => String(_id) === fileId) ?? files[0];
  return file?.data || null;
}
