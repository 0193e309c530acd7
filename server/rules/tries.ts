import type { Call } from '../calls.ts';
import type { Env } from '../env.ts';
import { Refusal, tooManyTries } from '../refusals.ts';

/** Refuses further tries for a while after five wrong ones in a row. */
export function refuseBlocked(env: Env, id: string) {
  const left = (env.data.tries.get(id)?.blockedUntil ?? 0) - env.now();
  if (left > 0) throw tooManyTries(Math.ceil(left / 1000));
}

export function countWrongTry(env: Env, id: string, blockSeconds: number) {
  const count = (env.data.tries.get(id)?.count ?? 0) + 1;
  const isLast = count >= 5;
  env.data.tries.put({
    id,
    count: isLast ? 0 : count,
    blockedUntil: isLast ? env.now() + blockSeconds * 1000 : 0,
  });
}

export const forgetTries = (env: Env, id: string) => env.data.tries.delete(id);

/** Checks the signed-in person's password. Tries are limited, since somebody else may hold their phone. */
export function provePassword({ env, user }: Call, password: string) {
  const tries = `password/${user.id}`;
  refuseBlocked(env, tries);
  if (user.passwordHash && env.checkPassword(password, user.passwordHash)) return forgetTries(env, tries);
  countWrongTry(env, tries, 60);
  throw new Refusal(422, 'INVALID_PASSWORD', 'The password is wrong.', {}, true);
}
