import { Directory, File, Paths } from 'expo-file-system';

/** Where `takePhoto` has the camera store its photo. */
const FOLDER = 'ImagePicker';

/**
 * The address of the photo for which the camera was opened at `time`. Null if none was taken. `takePhoto` has
 * no answer if the phone ended the app meanwhile, but the file is there.
 */
export async function photoSince(time: number): Promise<string | null> {
  const folder = new Directory(Paths.cache, FOLDER);
  const files = folder.exists ? folder.list().filter((each) => each instanceof File) : [];
  // Some phones give whole seconds.
  const from = Math.floor(time / 1000) * 1000;
  const later = files.filter(({ lastModified }) => Number(lastModified) >= from);
  // The first was made for the camera. It stays empty if the user changed their mind.
  const [first] = later.sort((a, b) => Number(a.lastModified) - Number(b.lastModified));
  return first?.size ? first.uri : null;
}
