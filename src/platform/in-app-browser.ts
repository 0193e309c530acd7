import * as WebBrowser from 'expo-web-browser';

/** Opens a web page over the app; fails where no browser takes it. */
export const openInAppBrowser = async (url: string): Promise<void> => {
  await WebBrowser.openBrowserAsync(url);
};

/** Ends a sign-in that an identity provider has sent back to this page. */
export const completePendingSignIn = (): void => {
  WebBrowser.maybeCompleteAuthSession();
};
