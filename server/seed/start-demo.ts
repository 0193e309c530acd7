import type { Env } from '../env.ts';
import { userByEmail } from '../rules/people/accounts.ts';
import { demoPeople, demoSeed } from './demo.ts';
import { plant } from './plant.ts';

/**
 * Stores the demo data in an empty server. Returns the password of the demo people; null if there are none.
 * The password is shown at every start, so it is kept readable. It protects nothing but made-up data.
 */
export function startDemo(env: Env, isWanted: boolean, wish: string | undefined): string | null {
  const { data } = env;
  const settings = data.settings.get('settings')!;
  const isEmpty = data.users.all().next().done === true;
  if (!settings.demoPassword && !(isEmpty && isWanted)) return null;
  const password = wish || settings.demoPassword || env.randomHex().slice(0, 10);
  if (password === settings.demoPassword) return password;
  data.store.change(() => {
    if (isEmpty) plant(env, demoSeed(env.now(), password));
    else changePasswords(env, password);
    data.settings.put({ ...settings, demoPassword: password });
  });
  return password;
}

function changePasswords(env: Env, password: string) {
  for (const { email } of demoPeople) {
    const user = userByEmail(env, email);
    if (user) env.data.users.put({ ...user, passwordHash: env.hashPassword(password) });
  }
}
