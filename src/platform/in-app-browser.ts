import * as WebBrowser from 'expo-web-browser';

/** Opens a web page over the app; fails where no browser takes it. */
export const openInAppBrowser = async (url: string): Promise<void> => {
  await WebBrowser.openBrowserAsync(url);
};

/** Completes a sign-in when the identity provider has redirected back to this page. */
export const completePendingSignIn = (): void => {
  WebBrowser.maybeCompleteAuthSession();
};
