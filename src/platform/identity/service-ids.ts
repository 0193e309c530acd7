import Constants from 'expo-constants';

/** The app's ids at outside services. They are set when the app is built, and empty by default. */
const ids = Constants.expoConfig?.extra ?? {};

/** Without one for this device, sign-in by Google isn't offered. */
export const GOOGLE_CLIENT_IDS: Record<'androidClientId' | 'iosClientId' | 'webClientId', string> = {
  androidClientId: ids.googleAndroidClientId ?? '',
  iosClientId: ids.googleIosClientId ?? '',
  webClientId: ids.googleWebClientId ?? '',
};

/** Without one the app gets no pushes. */
export const PUSH_PROJECT_ID: string = ids.pushProjectId ?? '';
