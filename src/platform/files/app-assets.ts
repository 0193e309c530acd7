import { Asset } from 'expo-asset';
import { readFile } from './cache-files';

/** The content of one of the app's own files, in base64. `source` is a `require` result, or an address. */
export async function readAppAsset(source: number | string): Promise<string> {
  if (typeof source === 'string') return readFile(source);
  const { name, type, hash, uri } = Asset.fromModule(source);
  // For an image that is built into the phone's app, `fromModule` gives only a name, and marks it as
  // downloaded. A new asset isn't marked, so that `downloadAsync` copies the image into a file.
  const { localUri } = await new Asset({ name, type, hash, uri }).downloadAsync();
  return readFile(localUri ?? uri);
}
