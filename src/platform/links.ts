import { Linking } from 'react-native';

/** Opens an address in the app that the device has for it; fails where there is none. */
export const openLink = async (url: string): Promise<void> => {
  await Linking.openURL(url);
};
