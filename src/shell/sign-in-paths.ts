/** Where nobody is signed in yet: what a notification opens waits. */
const SIGN_IN_PATHS = ['/', '/register', '/forgot-password'];

export const isSignInPath = (path: string): boolean => SIGN_IN_PATHS.includes(path);
