import { Asset } from 'expo-asset';
import { readFile } from './cache-files';

/** The content of one of the app's own files, in base64: of one in its code, or of one at an address. */
export async function readAppAsset(source: number | string): Promise<string> {
  if (typeof source === 'string') return readFile(source);
  const asset = await Asset.fromModule(source).downloadAsync();
  return readFile(asset.localUri ?? asset.uri);
}
