import * as Clipboard from 'expo-clipboard';

export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('The clipboard took no text.');
}

export const copyPng = (base64: string): Promise<void> => Clipboard.setImageAsync(base64);
