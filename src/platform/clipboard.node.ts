/** What a test's phone has on its clipboard. */
export const clipboard = { text: '', png: '' };

export async function copyText(text: string): Promise<void> {
  Object.assign(clipboard, { text, png: '' });
}

export async function copyPng(base64: string): Promise<void> {
  Object.assign(clipboard, { text: '', png: base64 });
}
