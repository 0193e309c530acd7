import type { Api, OpenCall } from '../calls.ts';
import { meOf } from '../records/people.ts';
import { againstRule, conflict } from '../refusals.ts';
import {
  cleanEmail,
  createUser,
  createWorkspace,
  isEmail,
  issueTicket,
  mail,
  sendVerification,
  userByEmail,
} from '../rules/people/accounts.ts';
import { startSignIn, tokensOf } from '../tokens.ts';
import { readConsent } from './legal.ts';

export const minPassword = 8;

export function registrationCalls(api: Api) {
  api.open('POST', '/api/register', register);

  api.open('POST', '/api/password-reset/request', ({ env, body }) => {
    const user = userByEmail(env, body.needText('email'));
    if (user) {
      const { secret } = issueTicket(env, user, 'reset', user.email);
      const link = `${env.publicUrl}/reset-password/${secret}`;
      mail(env, user.email, 'Set a new password', `Open this link to set a new password: ${link}`, { link });
    }
    return { ok: true };
  });

  api.post('/api/email-verification/request', ({ env, user }) => {
    if (!user.emailVerified) sendVerification(env, user);
    return { alreadyVerified: user.emailVerified };
  });
}

function register({ env, body }: OpenCall) {
  const email = cleanEmail(body.needText('email'));
  const fullName = body.needText('fullName');
  const password = body.text('password') ?? '';
  if (!isEmail(email)) throw againstRule('Please give a valid e-mail address.');
  if (password.length < minPassword) {
    throw againstRule(`The password needs at least ${minPassword} characters.`);
  }
  if (userByEmail(env, email))
    throw conflict('EMAIL_EXISTS', 'There is already an account with this address.');
  const isCompany = body.choice('accountType', ['individual', 'company']) === 'company';
  const companyName = isCompany ? body.needText('companyName') : '';

  const user = createUser(env, {
    email,
    fullName,
    passwordHash: env.hashPassword(password),
    locale: body.text('locale') || 'en',
    consent: readConsent(env, body),
  });
  if (isCompany) createWorkspace(env, user.id, { name: companyName, type: 'company' });
  sendVerification(env, user);
  return { token: tokensOf(env, startSignIn(env, user, true)).token, user: meOf(env, user) };
}
