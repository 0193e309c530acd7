import type { Api, OpenCall } from '../calls.ts';
import { meOf } from '../records/people.ts';
import { againstRule, Refusal } from '../refusals.ts';
import { cleanEmail, createUser, createWorkspace, isEmail, userByEmail } from '../rules/people/accounts.ts';
import { confirmAddress } from '../rules/people/invitations.ts';
import { countWrongTry, forgetTries, refuseBlocked } from '../rules/tries.ts';
import type { User } from '../store/types.ts';
import { endSignInOf, refresh, startSignIn, tokensOf } from '../tokens.ts';
import { readConsent } from './legal.ts';

export function sessionCalls(api: Api) {
  api.open('POST', '/api/mobile/login', login);
  api.open('POST', '/api/mobile/oauth', signInWithProvider);

  api.open('POST', '/api/mobile/refresh', ({ env, body, authorization }) =>
    tokensOf(env, refresh(env, body.text('refreshToken'), authorization)),
  );

  api.open('POST', '/api/mobile/logout', ({ env, body }) => {
    endSignInOf(env, body.text('refreshToken') ?? '');
    return { ok: true };
  });
}

function login({ env, body }: OpenCall) {
  const typed = body.text('email') ?? '';
  const tries = `login/${cleanEmail(typed)}`;
  refuseBlocked(env, tries);
  const user = userByEmail(env, typed);
  if (!user?.passwordHash || !env.checkPassword(body.text('password') ?? '', user.passwordHash)) {
    countWrongTry(env, tries, 60);
    throw new Refusal(401, 'INVALID_CREDENTIALS', 'The e-mail address or the password is wrong.', {}, true);
  }
  forgetTries(env, tries);
  return welcome({ env }, user);
}

/** No identity provider can be asked here: only tests can sign in this way, with the address as the token. */
function signInWithProvider({ env, body }: OpenCall) {
  const credential = body.record('credential');
  const email = cleanEmail(credential?.text('idToken') || credential?.text('identityToken') || '');
  if (!env.isTest || !isEmail(email)) {
    throw new Refusal(401, 'INVALID_CREDENTIALS', 'This way of signing in is not available here.');
  }
  const known = userByEmail(env, email);
  if (known) return welcome({ env }, known);
  const profile = body.record('profile');
  const account = createUser(env, {
    email,
    fullName: profile?.text('fullName')?.trim() || (email.split('@')[0] ?? email),
    locale: profile?.text('locale') || 'en',
    consent: profile ? readConsent(env, profile) : null,
  });
  const user = confirmAddress(env, account);
  if (profile?.text('accountType') === 'company') {
    const name = profile.text('companyName')?.trim();
    if (!name) throw againstRule('Please give the name of your company.');
    createWorkspace(env, user.id, { name, type: 'company' });
  }
  return welcome({ env }, user);
}

/** Signing in also cancels a requested deletion of the account. */
function welcome({ env }: Pick<OpenCall, 'env'>, user: User) {
  const present = user.purgeAfter ? env.data.users.put({ ...user, purgeAfter: null }) : user;
  return { ...tokensOf(env, startSignIn(env, present)), user: meOf(env, present) };
}
