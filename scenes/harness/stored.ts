import type { SceneServer } from './server.ts';

/** What the phone of somebody who signed in earlier holds. */
export async function storedSignIn(server: SceneServer, email: string): Promise<Record<string, string>> {
  const { session } = await server.signIn(email);
  return {
    'secure:auth_token': session.token,
    'secure:auth_refresh_token': session.refreshToken,
    'secure:auth_user': JSON.stringify(session.user),
    // Or the app would ask for the start page, as at a first sign-in.
    [`@vemra/start-page:${email}`]: 'home',
  };
}
