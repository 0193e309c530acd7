import { Asset } from 'expo-asset';
import { readFile } from './cache-files';

/** The content of one of the app's own files, in base64. */
export async function readAppAsset(module: number): Promise<string> {
  const asset = await Asset.fromModule(module).downloadAsync();
  return readFile(asset.localUri ?? asset.uri);
}
