import type { Call } from './calls.ts';
import type { Env } from './env.ts';
import { conflict, unreadable } from './refusals.ts';
import type { ContentBase } from './store/types.ts';

// A change can arrive twice, or late. Twice: the first answer is given again. Late: it is refused
// when somebody else, or the same person elsewhere, changed the record in between.

const place = (userId: string, key: string) => `answer/${userId}/${key}`;

export function rememberedAnswer(env: Env, userId: string, key: string): string | null {
  return env.data.store.blob(place(userId, key)) as string | null;
}

export function rememberAnswer(env: Env, userId: string, key: string, answer: string) {
  env.data.store.setBlob(place(userId, key), answer);
}

type Revisioned = Pick<ContentBase, 'revision' | 'revisionBy'>;

export function refuseStale(call: Call, record: Revisioned, present: () => object) {
  const given = call.body.fields.baseRevision;
  if (given === undefined || given === null || given === '') return;
  const base = typeof given === 'string' ? Number(given) : given;
  if (typeof base !== 'number' || !Number.isFinite(base))
    throw unreadable('The revision of this change could not be read.');
  const isStale = Object.entries(record.revisionBy).some(
    ([signIn, revision]) => signIn !== call.signIn.id && revision > base,
  );
  if (!isStale) return;
  throw conflict('REVISION_CONFLICT', 'This was changed elsewhere in the meantime.', {
    serverData: present(),
    serverRevision: record.revision,
  });
}
