import * as Sharing from 'expo-sharing';
import { Share } from 'react-native';

export const canShareFiles = (): Promise<boolean> => Sharing.isAvailableAsync();

type FileKind = { mimeType: string; UTI?: string; dialogTitle: string };

/** Hands a file to another app of the user's choice. */
export const shareFile = (uri: string, kind: FileKind): Promise<void> => Sharing.shareAsync(uri, kind);

export async function shareText(message: string, url?: string): Promise<void> {
  await Share.share(url ? { message, url } : { message });
}
