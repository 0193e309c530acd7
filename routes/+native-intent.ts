const SIGN_IN_ANSWER = '/oauthredirect';

/** What an identity provider sends back belongs to the sign-in that waits for it. All other links open a screen. */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  if (!path.includes(SIGN_IN_ANSWER)) return path;
  return initial ? '/' : null;
}
