/** A browser can't hand the app's own files to other apps. */
export const canShareFiles = async (): Promise<boolean> => false;

export async function shareFile(): Promise<void> {
  throw new Error('Sharing is not available');
}

export async function shareText(message: string, url?: string): Promise<void> {
  if (!navigator.share) throw new Error('Sharing is not available');
  try {
    // An address that is also the whole message would be shown twice.
    await navigator.share(url === message ? { url } : { text: message, url });
  } catch (error) {
    const isGivenUp = error instanceof DOMException && error.name === 'AbortError';
    if (!isGivenUp) throw error;
  }
}
