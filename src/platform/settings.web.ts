import Constants from 'expo-constants';

// Without a setting, the app talks to the server that it came from.
export const API_URL: string = Constants.expoConfig?.extra?.apiUrl || window.location.origin;
export const APP_SCHEME = '';
