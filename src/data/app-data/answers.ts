import { type Etags, readEtags, serializeDatabaseRead } from '../database';
import { ledgerOf, openLedger } from '../offline';
import { COPY_VERSION } from './from-answer';
import { hasSameParts } from './keep-unchanged';
import { scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

/** One read of all content of a scope. */
export type Question = { userKey: string; filter: AppDataFilter; withReminders: boolean };

/** For each question, the ETag of the last answer and the copy that was made from it. */
const answers = new Map<string, { etag: string; copy: AppData }>();

export const forgetAnswers = (): void => answers.clear();

// Includes `workspaceId`: a filter with `scopeWorkspaceId` has the same scope, but gets another answer.
const keyOf = ({ userKey, filter, withReminders }: Question): string =>
  [COPY_VERSION, userKey, scopeKeyOf(filter), filter.workspaceId, withReminders].join(':');

/** Remembers the copy that was made from an answer. An answer has no ETag if a change was applied to it. */
export function noteAnswer(question: Question, etag: string | undefined, copy: AppData): void {
  if (etag) answers.set(keyOf(question), { etag, copy });
  else answers.delete(keyOf(question));
}

/** The ETag of the last answer, if the copy is still exactly as in that answer and the queue is empty. */
export function knownEtag(question: Question, copy: AppData | null | undefined): string | undefined {
  const last = answers.get(keyOf(question));
  const isIntact = last && copy && hasSameParts(last.copy, copy);
  return isIntact && ledgerOf(question.userKey).operations.length === 0 ? last.etag : undefined;
}

/** All ETags to store with a copy: those of answers from which it differs in nothing. */
export const etagsOf = (copy: AppData): Etags =>
  Object.fromEntries(
    [...answers].filter(([, last]) => hasSameParts(last.copy, copy)).map(([key, { etag }]) => [key, etag]),
  );

/** Takes over the ETags that were stored with a copy. */
export function noteStoredEtags(etags: Etags, copy: AppData): void {
  for (const [key, etag] of Object.entries(etags)) answers.set(key, { etag, copy });
}

/**
 * The ETag stored for a question, for asking before the copy was read. If the server then answers that nothing
 * is new, this counts only if `knownEtag` gives the same one once the copy is there.
 */
export async function storedEtag(question: Question): Promise<string | undefined> {
  const { userKey, filter } = question;
  const { operations } = await openLedger(userKey);
  if (!userKey || operations.length > 0) return undefined;
  const etags = await serializeDatabaseRead((database) => readEtags(database, userKey, scopeKeyOf(filter)));
  return etags?.[keyOf(question)];
}
