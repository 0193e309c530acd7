import type { Api } from '../calls.ts';
import { meOf } from '../records/people.ts';

const locales = ['en', 'tr', 'pl'] as const;

export function meCalls(api: Api) {
  for (const path of ['/api/me', '/api/users/me']) api.get(path, ({ user }) => meOf(user));

  api.get('/api/me/preferences', ({ user }) => ({ locale: user.locale }));

  api.patch('/api/me/preferences', ({ env, user, body }) => {
    const locale = body.choice('locale', locales) ?? user.locale;
    env.data.users.put({ ...user, locale });
    return { locale };
  });
}
