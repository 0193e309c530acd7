import Constants from 'expo-constants';

/** The server's base address, fixed when the app is built. */
export const API_URL: string = Constants.expoConfig?.extra?.apiUrl ?? '';
