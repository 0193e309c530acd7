import { Directory, File, Paths } from 'expo-file-system';

/** Where `takePhoto` has the camera store its photo. */
const FOLDER = 'ImagePicker';

/**
 * The file that was made for the camera when it was opened at `time`. `takePhoto` deletes it at its end: it is
 * left if the phone ended the app before that.
 */
export async function cameraFileSince(time: number): Promise<string | null> {
  const folder = new Directory(Paths.cache, FOLDER);
  const files = folder.exists ? folder.list().filter((each) => each instanceof File) : [];
  // Some phones give whole seconds.
  const from = Math.floor(time / 1000) * 1000;
  const later = files.filter(({ lastModified }) => Number(lastModified) >= from);
  const [first] = later.sort((a, b) => Number(a.lastModified) - Number(b.lastModified));
  return first?.uri ?? null;
}
