/** Screens for people who aren't signed in. Routes from notifications wait until these are left. */
const SIGN_IN_PATHS = ['/', '/register', '/forgot-password'];

export const isSignInPath = (path: string): boolean => SIGN_IN_PATHS.includes(path);
