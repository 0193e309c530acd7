export const API_URL = 'http://server.test';
