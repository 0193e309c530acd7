export const API_URL = 'http://server.test';
export const APP_SCHEME = 'tenvolis';
