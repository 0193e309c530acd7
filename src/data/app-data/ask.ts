import { now } from '@/platform/clock';
import { api, type CalendarAnswer } from '../api';
import { getDataMutationCount } from '../freshness';
import { answerName } from '../http';
import { ledgerOf } from '../offline';
import { hasSameParts } from './keep-unchanged';
import { copyOf } from './memory';
import { scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

/** One read of all content of a scope. */
export type Question = { userKey: string; filter: AppDataFilter; withReminders: boolean };

/** For each question, the ETag of the last answer and the copy that was made from it. */
const answers = new Map<string, { name: string; copy: AppData }>();

export const forgetAnswers = (): void => answers.clear();

// Names the `workspaceId` too: the same scope can also be read by `access`, and then has another ETag.
const keyOf = ({ userKey, filter, withReminders }: Question): string =>
  [userKey, scopeKeyOf(filter), filter.workspaceId, withReminders].join(':');

/** The ETag of the last answer, if the copy is still exactly as in that answer and the queue is empty. */
function knownName(question: Question): string | undefined {
  const { userKey, filter } = question;
  const last = answers.get(keyOf(question));
  const copy = copyOf(userKey, filter);
  const isIntact = last && copy && hasSameParts(last.copy, copy) && ledgerOf(userKey).operations.length === 0;
  return isIntact ? last.name : undefined;
}

/** The server's answer and when it was requested. The answer is null if the copy is up to date. */
export async function ask(question: Question): Promise<{ answer: CalendarAnswer | null; at: number }> {
  const { filter, withReminders } = question;
  const read = withReminders ? api.getCalendarData : api.getAppData;
  const [at, changes, known] = [now(), getDataMutationCount(), knownName(question)];
  const answer = await read(filter, known);
  const isStillKnown = knownName(question) === known && getDataMutationCount() === changes;
  return answer || isStillKnown ? { answer, at } : { at: now(), answer: await read(filter) };
}

/** Remembers the copy that was made from an answer. An answer has no ETag if a change was applied to it. */
export function noteCopy(question: Question, answer: CalendarAnswer, copy: AppData): void {
  const name = answerName(answer);
  if (name) answers.set(keyOf(question), { name, copy });
  else answers.delete(keyOf(question));
}
