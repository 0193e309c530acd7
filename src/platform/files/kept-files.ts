import { Directory, File, Paths } from 'expo-file-system';

function fileCalled(name: string): File {
  const folder = new Directory(Paths.document, 'kept');
  folder.create({ idempotent: true, intermediates: true });
  return new File(folder, name);
}

/**
 * Files of the app's own that stay until they are deleted: over restarts, and when the device needs room.
 * For what the user made and the server doesn't have yet.
 */
export const keptFiles = {
  write: (name: string, base64: string): Promise<void> =>
    fileCalled(name).write(base64, { encoding: 'base64' }),
  /** In base64; fails when there is none. */
  read: async (name: string): Promise<string> => fileCalled(name).base64(),
  delete: async (...names: string[]): Promise<void> => {
    for (const file of names.map(fileCalled)) if (file.exists) file.delete();
  },
};
