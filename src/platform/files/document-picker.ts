import { getDocumentAsync } from 'expo-document-picker';
import { stayForAnswer } from '../app-state';

/** A file as the device gives it. Its type and size may be unknown; `readFile` of the cache files reads it. */
export type PickedDocument = { uri: string; name: string; mimeType?: string; size?: number };

/** Lets the user choose one file of these MIME types; null when they change their mind. */
export async function chooseDocument(types: readonly string[]): Promise<PickedDocument | null> {
  stayForAnswer();
  // With `base64`, a browser would read the whole file at once, however large it is.
  const { assets } = await getDocumentAsync({ type: [...types], copyToCacheDirectory: true, base64: false });
  return assets?.[0] ?? null;
}
