const SIGN_IN_ANSWER = '/oauthredirect';

/**
 * Returns the path of the screen that a link opens. An identity provider's answer opens none, since a sign-in
 * waits for it; if this link has started the app (`initial`), the app opens as always.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  if (!path.includes(SIGN_IN_ANSWER)) return path;
  return initial ? '/' : null;
}
