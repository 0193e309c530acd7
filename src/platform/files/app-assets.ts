import { Asset } from 'expo-asset';
import { readFile } from './cache-files';

/** The content of one of the app's own files, in base64: of one in its code, or of one at an address. */
export async function readAppAsset(source: number | string): Promise<string> {
  if (typeof source === 'string') return readFile(source);
  const { name, type, hash, uri } = Asset.fromModule(source);
  // Made anew: the kit takes an image that is built into the phone's app for a file, and has only its name.
  const { localUri } = await new Asset({ name, type, hash, uri }).downloadAsync();
  return readFile(localUri ?? uri);
}
