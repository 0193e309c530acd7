import type { Body } from '../body.ts';
import type { Api } from '../calls.ts';
import type { Env } from '../env.ts';
import { legalTextsIn } from '../pages/legal/index.ts';
import { conflict } from '../refusals.ts';
import type { User } from '../store/types.ts';

export const legalVersions = (env: Env) => env.data.settings.get('settings')!.legal;

const needsConsent = (env: Env, user: User) => {
  const current = legalVersions(env);
  return user.consent?.privacy !== current.privacy || user.consent.terms !== current.terms;
};

/** The consent in a body: null without one, refused unless it names the current version of both documents. */
export function readConsent(env: Env, body: Body): User['consent'] {
  const consent = body.record('consent');
  if (!consent) return null;
  const given = { privacy: consent.text('privacy') ?? '', terms: consent.text('terms') ?? '' };
  const current = legalVersions(env);
  if (given.privacy === current.privacy && given.terms === current.terms) return given;
  throw conflict('LEGAL_VERSION_OUTDATED', 'The documents have changed. Please read the new versions.');
}

export function legalCalls(api: Api) {
  api.open('GET', '/api/legal/documents', ({ env, query }) => {
    const versions = legalVersions(env);
    const { privacy, terms } = legalTextsIn(query.locale);
    return {
      versions,
      documents: {
        privacy: { ...privacy, version: versions.privacy },
        terms: { ...terms, version: versions.terms },
      },
    };
  });

  api.get('/api/me/legal-consent', ({ env, user }) => ({ required: needsConsent(env, user) }));

  api.post('/api/me/legal-consent', ({ env, user, body }) => {
    const consent = readConsent(env, body);
    if (!consent) throw conflict('LEGAL_VERSION_OUTDATED', 'Please accept the current documents.');
    env.data.users.put({ ...user, consent });
    return { required: false };
  });
}
