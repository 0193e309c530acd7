import { isOldLink } from '@/data/first-opening';

const SIGN_IN_ANSWER = '/oauthredirect';

type Link = {
  path: string;
  /** The link has started the app. */
  initial: boolean;
};

/**
 * Returns the path of the screen that a link opens. An identity provider's answer opens none, since a sign-in
 * waits for it. If such a link has started the app, or one that an earlier start has opened, the app opens as
 * always.
 */
export async function redirectSystemPath({ path, initial }: Link): Promise<string | null> {
  if (path.includes(SIGN_IN_ANSWER)) return initial ? '/' : null;
  return initial && (await isOldLink(path)) ? '/' : path;
}
