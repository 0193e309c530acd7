import Constants from 'expo-constants';

/** How outside services know this app. Build settings, all empty unless they are given. */
const ids = Constants.expoConfig?.extra ?? {};

/** Without one for this device, sign-in by Google isn't offered. */
export const GOOGLE_CLIENT_IDS: Record<'androidClientId' | 'iosClientId' | 'webClientId', string> = {
  androidClientId: ids.googleAndroidClientId ?? '',
  iosClientId: ids.googleIosClientId ?? '',
  webClientId: ids.googleWebClientId ?? '',
};

/** Without one the app gets no pushes. */
export const PUSH_PROJECT_ID: string = ids.pushProjectId ?? '';
