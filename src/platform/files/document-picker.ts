import { getDocumentAsync } from 'expo-document-picker';
import { stayForAnswer } from '../app-state';

/** A file as the device gives it. Its type and size may be unknown; `readFile` of the cache files reads it. */
export type PickedDocument = { uri: string; name: string; mimeType?: string; size?: number };

/** A phone gives CSV files the second of these types, and offers only files of the types that it is asked for. */
const CSV = ['text/csv', 'text/comma-separated-values'];

/** Lets the user choose one file of these MIME types; null when they change their mind. */
export async function chooseDocument(types: readonly string[]): Promise<PickedDocument | null> {
  const type = types.flatMap((each) => (each === CSV[0] ? CSV : each));
  stayForAnswer();
  // With `base64`, a browser would read the whole file at once, however large it is. A phone would stand still while
  // it copies the file, which another app may have to download first.
  const { assets } = await getDocumentAsync({ type, copyToCacheDirectory: false, base64: false });
  return assets?.[0] ?? null;
}
