/*
 * Signs users in and out, registers them and deals with passwords, email verification and legal
 * consent. Signing in and registering yield an `AuthResponse` but store nothing, so the caller
 * must keep the tokens. `logout` later reads the refresh token back from the session. Consent is
 * given as the versions of the documents, either along with a registration or afterwards through
 * `acceptLegalConsent`.
 */
import type { AuthUser } from '../records';
import { getRefreshToken } from '../session';
import { dataOrBody, get, KEEP_CACHE, type Ok, ONLINE_ONLY, path, QUIET, send, UNMERGED } from './call';

/** A registration gives no refresh token. */
export type AuthResponse = { token: string; refreshToken?: string; user: AuthUser };

/** The version of each legal document that the user accepted. */
export type LegalConsent = { privacy: string; terms: string };
export type AccountType = 'individual' | 'company';

export const login = (email: string, password: string) =>
  send<AuthResponse>('POST', '/api/mobile/login', { email, password }, QUIET);

/**
 * The union isn't tied to `provider`: the compiler accepts either shape with either provider, so
 * the caller must pair them correctly.
 */
type SocialCredential = { idToken: string } | { identityToken: string; authorizationCode?: string | null };
type SocialProfile = {
  accountType?: AccountType;
  companyName?: string;
  consent?: LegalConsent;
  locale?: string;
  fullName?: string;
};

/**
 * Without a profile, an empty object is sent, so the body has a `profile` in either case.
 */
export const socialLogin = (
  provider: 'google' | 'apple',
  credential: SocialCredential,
  profile: SocialProfile = {},
) => send<AuthResponse>('POST', '/api/mobile/oauth', { provider, credential, profile }, ONLINE_ONLY);

/**
 * The defaults are sent as well: an empty `companyName` and a null `consent`. `locale` is cut to
 * its first two characters, so `tr-TR` becomes `tr`, and an empty one stays empty.
 */
export const register = (
  fullName: string,
  email: string,
  password: string,
  accountType: AccountType = 'individual',
  companyName = '',
  consent: LegalConsent | null = null,
  locale = '',
) =>
  send<AuthResponse>(
    'POST',
    '/api/register',
    {
      fullName,
      email,
      password,
      accountType,
      companyName,
      consent,
      client: 'mobile',
      locale: locale.slice(0, 2),
    },
    ONLINE_ONLY,
  );

/** Ends the sign-in on the server. There is nothing to end without a refresh token. */
export async function logout(): Promise<Ok | null> {
  // Call `logout` before the session is cleared. Afterwards there is no token to read, and the
  // server is never told.
  const refreshToken = await getRefreshToken();
  if (!refreshToken) return null;
  // Without a connection this rejects and isn't queued, so a caller that wants to sign out offline
  // must clear the session despite the error.
  return send<Ok>('POST', '/api/mobile/logout', { refreshToken }, { ...ONLINE_ONLY, ...QUIET });
}

/**
 * `skipAuth` fits a user who can't sign in and so has no token to offer.
 */
export const requestPasswordReset = (email: string) =>
  send<Ok>('POST', '/api/password-reset/request', { email }, { ...ONLINE_ONLY, skipAuth: true });

/**
 * Takes no email address, so the account must follow from the sign-in. Look at `alreadyVerified`
 * before telling the user to expect a mail.
 */
export const requestEmailVerification = () =>
  send('POST', '/api/email-verification/request', undefined, { ...ONLINE_ONLY, ...QUIET }).then(
    dataOrBody<{ alreadyVerified?: boolean }>,
  );

/**
 * A part of `body` is either plain text or a list, so test for a string before reading `list`.
 */
type LegalDocumentSection = { heading: string; body: (string | { list: string[] })[] };

export type LegalDocument = {
  title: string;
  version: string;
  intro?: string;
  sections: LegalDocumentSection[];
};
/**
 * `versions` has the shape of a `LegalConsent` and can go to `register` or `acceptLegalConsent` as
 * it is.
 */
export type LegalDocumentSet = {
  versions: LegalConsent;
  documents: { privacy: LegalDocument; terms: LegalDocument };
};

/**
 * A missing or empty locale becomes `en`. Any other is sent in full, without the cut that
 * `register` makes.
 */
export const getLegalDocuments = (locale?: string) =>
  get(path`/api/legal/documents?locale=${locale || 'en'}`, UNMERGED).then(dataOrBody<LegalDocumentSet>);

/**
 * Accepting yields this too, so its answer already tells whether consent is still required.
 */
type LegalConsentStatus = { required: boolean };

export const getLegalConsent = () =>
  get('/api/me/legal-consent', { ...UNMERGED, ...QUIET, ...KEEP_CACHE }).then(dataOrBody<LegalConsentStatus>);

export const acceptLegalConsent = (consent: LegalConsent, locale = '') =>
  send('POST', '/api/me/legal-consent', { consent, client: 'mobile', locale }, ONLINE_ONLY).then(
    dataOrBody<LegalConsentStatus>,
  );
