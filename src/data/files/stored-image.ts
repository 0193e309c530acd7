import { api } from '../api';

/** An image as a data URL, from the server's files for `ownerKey`, such as "note:<id>". Null without one. */
export async function storedImageOf(ownerKey: string, url: string): Promise<string | null> {
  const fileId = url.split('/').findLast((segment) => segment !== '');
  const files = await api.getFiles(ownerKey, { optional: true });
  const file = files.find(({ _id }) => String(_id) === fileId) ?? files[0];
  return file?.data || null;
}
