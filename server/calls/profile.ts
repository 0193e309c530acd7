import type { Api, Call } from '../calls.ts';
import { codeFrom, type Env, secondsIn } from '../env.ts';
import { meOf } from '../records/people.ts';
import { againstRule, conflict, Refusal } from '../refusals.ts';
import {
  cleanEmail,
  isEmail,
  issueTicket,
  mail,
  triesPerTicket,
  userByEmail,
} from '../rules/people/accounts.ts';
import { countWrongTry, forgetTries, provePassword, refuseBlocked } from '../rules/tries.ts';
import type { User } from '../store/types.ts';

const daysBetweenChanges = 7;

/** A person's own name, picture, phone and address. */
export function profileCalls(api: Api) {
  for (const path of ['/api/me', '/api/users/me']) api.get(path, ({ env, user }) => meOf(env, user));

  api.patch('/api/users', (call) => {
    const { env, user, body } = call;
    const newEmail = cleanEmail(body.text('newEmail') ?? '');
    const own = body.changing(user);
    const pendingEmail = newEmail && newEmail !== user.email ? beginEmailChange(call, newEmail) : null;
    const changed = env.data.users.put({
      ...user,
      fullName: own.text('fullName')?.trim() ?? user.fullName,
      phone: own.text('phone') ?? user.phone,
      avatarUrl: own.text('avatarUrl') ?? user.avatarUrl,
    });
    return { ...meOf(env, changed), ...(pendingEmail ? { emailChange: { pendingEmail } } : {}) };
  });

  api.post('/api/users/me/reauth-code', ({ env, user, body }) => {
    body.choice('purpose', ['change_email']);
    refuseBlocked(env, codesOf(user));
    // Each code allows a few tries. So asking for a new one after a wrong try counts as a wrong try too, or
    // somebody could go on guessing with ever new codes.
    const last = mailedCode(env, user);
    if (last && last.triesLeft < triesPerTicket) countWrongTry(env, codesOf(user), secondsIn.hour);
    const code = codeFrom(env);
    issueTicket(env, user, 'reauth', user.email, code);
    mail(env, user.email, 'Your code', `Type this code in the app to go on: ${code}`, { code });
    return { ok: true };
  });
}

/** The present address stays in force until the mailed link is opened. */
function beginEmailChange(call: Call, newEmail: string): string {
  const { env, user } = call;
  if (!isEmail(newEmail)) throw againstRule('Please give a valid e-mail address.');
  if (user.passwordHash) proveByPassword(call);
  else proveCode(call);
  const earliest = Date.parse(user.emailChangedAt ?? '') + daysBetweenChanges * secondsIn.day * 1000;
  if (earliest > env.now()) {
    const message = `The address can be changed once in ${daysBetweenChanges} days.`;
    throw againstRule(message, 'EMAIL_CHANGE_TOO_SOON');
  }
  if (userByEmail(env, newEmail)) {
    throw conflict('EMAIL_EXISTS', 'There is already an account with this address.');
  }
  const { secret } = issueTicket(env, user, 'email', newEmail);
  const link = `${env.publicUrl}/confirm-email/${secret}`;
  mail(env, newEmail, 'Confirm your new address', `Open this link to use this address: ${link}`, { link });
  mail(env, user.email, 'Your address is about to change', `Your new address will be ${newEmail}.`);
  return newEmail;
}

function proveByPassword(call: Call) {
  const password = call.body.text('currentPassword');
  if (!password) throw againstRule('Please type your password.', 'REAUTH_REQUIRED');
  provePassword(call, password);
}

const codesOf = ({ id }: User) => `codes/${id}`;

const mailedCode = (env: Env, { id }: User) =>
  env.data.tickets.by('user', id).find((row) => row.purpose === 'reauth');

function proveCode({ env, user, body }: Call) {
  const code = body.text('emailCode');
  const mailed = mailedCode(env, user);
  if (!code || !mailed) throw againstRule('Please ask for a code first.', 'REAUTH_CODE_REQUIRED');
  if (mailed.endsAt <= env.now()) throw againstRule('The code has ended.', 'REAUTH_CODE_EXPIRED');
  if (mailed.triesLeft <= 0) {
    throw againstRule('The code was wrong too often.', 'REAUTH_CODE_ATTEMPTS_EXCEEDED');
  }
  if (mailed.secret === code) {
    env.data.tickets.delete(mailed.id);
    forgetTries(env, codesOf(user));
    return;
  }
  env.data.tickets.put({ ...mailed, triesLeft: mailed.triesLeft - 1 });
  throw new Refusal(422, 'REAUTH_CODE_INVALID', 'The code is wrong.', {}, true);
}
