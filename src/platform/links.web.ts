export const openLink = async (url: string): Promise<void> => {
  window.open(url, '_blank', 'noopener');
};

// A browser has no settings page for one site that a page could open.
export const openAppSettings = async (): Promise<void> => undefined;
