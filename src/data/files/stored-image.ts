import { api } from '../api';

/**
 * An image as a data URL: of the files that belong to `ownerKey`, such as "note:<id>", the one that `url`
 * names, or else the first. Null if there is none.
 */
export async function storedImageOf(ownerKey: string, url: string): Promise<string | null> {
  const fileId = url.split('/').findLast((segment) => segment !== '');
  const files = await api.getFiles(ownerKey, { optional: true });
  const file = files.find(({ _id }) => String(_id) === fileId) ?? files[0];
  return file?.data || null;
}
