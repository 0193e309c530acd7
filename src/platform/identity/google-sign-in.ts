import { type AuthSessionResult, exchangeCodeAsync } from 'expo-auth-session';
import * as Google from 'expo-auth-session/providers/google';
import { Platform } from 'react-native';
import { GOOGLE_CLIENT_IDS } from './service-ids';

export type GoogleAnswer = { kind: 'signedIn'; idToken: string } | { kind: 'cancelled' | 'failed' };

const clientId =
  { android: GOOGLE_CLIENT_IDS.androidClientId, web: GOOGLE_CLIENT_IDS.webClientId }[Platform.OS as string] ??
  GOOGLE_CLIENT_IDS.iosClientId;

/** The hook below works only where a client id is set. */
export const isGoogleConfigured = clientId !== '';

const isGivenUp = ({ type }: AuthSessionResult) => type === 'cancel' || type === 'dismiss';

/** Returns a function that opens Google's sign-in and gives its outcome; null until that is ready. */
export function useGoogleSignIn(): (() => Promise<GoogleAnswer>) | null {
  const [request, , prompt] = Google.useIdTokenAuthRequest({
    ...GOOGLE_CLIENT_IDS,
    shouldAutoExchangeCode: false,
  });
  if (!request) return null;

  /** An installed app gets a code, and has to exchange it for the token. */
  const exchange = async (code: string): Promise<string | undefined> => {
    const { redirectUri, codeVerifier } = request;
    const extraParams = { code_verifier: codeVerifier ?? '' };
    const tokens = await exchangeCodeAsync({ clientId, code, redirectUri, extraParams }, Google.discovery);
    return tokens.idToken;
  };

  return async () => {
    const answer = await prompt();
    if (isGivenUp(answer)) return { kind: 'cancelled' };
    if (answer.type !== 'success') return { kind: 'failed' };
    const { authentication, params } = answer;
    const idToken =
      authentication?.idToken || params.id_token || (params.code ? await exchange(params.code) : undefined);
    return idToken ? { kind: 'signedIn', idToken } : { kind: 'failed' };
  };
}
