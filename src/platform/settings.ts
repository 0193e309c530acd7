import Constants from 'expo-constants';

/** The server's base address, fixed when the app is built. */
export const API_URL: string = Constants.expoConfig?.extra?.apiUrl ?? '';

/** Links that begin with it and "://" open this app. */
export const APP_SCHEME: string = [Constants.expoConfig?.scheme ?? ''].flat()[0] ?? '';
