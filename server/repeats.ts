import { idOf } from './body.ts';
import type { Call } from './calls.ts';
import { type Env, secondsIn } from './env.ts';
import { conflict, unreadable } from './refusals.ts';
import type { ContentBase } from './store/types.ts';

// A change can arrive twice, or late. Twice: the first answer is given again. Late: it is refused
// when somebody else, or the same person elsewhere, changed the record in between.
// The windows of one browser share a sign-in. All but one also send a name of their own (`window`).

const place = (userId: string, key: string) => `answer/${userId}/${key}`;

/** Longer than that, no answer keeps the texts of what was deleted since. */
const keptFor = 90 * secondsIn.day * 1000;
/** Of old answers that each change clears away. */
const mostCleared = 20;
/** Of an old answer only the id is left, behind this. */
export const shortened = 'id:';

export function rememberedAnswer(env: Env, userId: string, key: string): string | null {
  return env.data.store.blob(place(userId, key)) as string | null;
}

export function rememberAnswer(env: Env, userId: string, key: string, answer: object | null): string {
  const { store } = env.data;
  const text = JSON.stringify(answer);
  const stored = place(userId, key);
  const timeOf = (time: number) => `answered/${new Date(time).toISOString()}`;
  store.setBlob(stored, text);
  store.setBlob(`${timeOf(env.now())}/${stored}`, `${shortened}${idOf(answer) ?? ''}`);
  for (const old of store.blobKeys('answered/', timeOf(env.now() - keptFor), mostCleared)) {
    store.setBlob(old.slice(`${timeOf(0)}/`.length), store.blob(old));
    store.setBlob(old, null);
  }
  return text;
}

type Revisioned = Pick<ContentBase, 'revision' | 'revisionBy'>;

const writerOf = ({ signIn, body }: Call): string => `${signIn.id}${body.text('window') ?? ''}`;

/** The revision that this call gives to the record, or to a new one. */
export function nextRevision(call: Call, record?: Revisioned): Revisioned {
  const revision = (record?.revision ?? 0) + 1;
  return { revision, revisionBy: { ...record?.revisionBy, [writerOf(call)]: revision } };
}

export function refuseStale(call: Call, record: Revisioned, present: () => object) {
  const given = call.body.fields.baseRevision;
  if (given === undefined || given === null || given === '') return;
  const base = typeof given === 'string' ? Number(given) : given;
  if (typeof base !== 'number' || !Number.isFinite(base))
    throw unreadable('The revision of this change could not be read.');
  const isStale = Object.entries(record.revisionBy).some(
    ([writer, revision]) => writer !== writerOf(call) && revision > base,
  );
  if (!isStale) return;
  throw conflict('REVISION_CONFLICT', 'This was changed elsewhere in the meantime.', {
    serverData: present(),
    serverRevision: record.revision,
  });
}
