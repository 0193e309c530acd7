import type { SceneServer } from './server.ts';

/** What a phone has stored (in `localStorage`) while this person is signed in on it. */
export async function storedSignIn(server: SceneServer, email: string): Promise<Record<string, string>> {
  const { session } = await server.signIn(email);
  return {
    'secure:auth_token': session.token,
    'secure:auth_refresh_token': session.refreshToken,
    'secure:auth_user': JSON.stringify(session.user),
    // Without a chosen start page, the app would ask for one first.
    [`@vemra/start-page:${email}`]: 'home',
  };
}
