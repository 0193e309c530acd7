import { Asset } from 'expo-asset';
import { readFile } from './cache-files';

/** The content of one of the app's own files, in base64. `source` is a `require` result, or an address. */
export async function readAppAsset(source: number | string): Promise<string> {
  if (typeof source === 'string') return readFile(source);
  const { name, type, hash, uri } = Asset.fromModule(source);
  // The library marks images that are built into the phone's app as downloaded, though it knows only their
  // names. A new asset isn't marked, and is really downloaded.
  const { localUri } = await new Asset({ name, type, hash, uri }).downloadAsync();
  return readFile(localUri ?? uri);
}
