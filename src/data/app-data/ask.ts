import { now } from '@/platform/clock';
import { api, type CalendarAnswer } from '../api';
import { getDataMutationCount } from '../freshness';
import { answerName } from '../http';
import { ledgerOf } from '../offline';
import { hasSameParts } from './keep-unchanged';
import { copyOf } from './memory';
import { scopeKeyOf } from './scope';
import type { AppData, AppDataFilter } from './types';

/** One question to the server, about all content of a scope. */
export type Question = { userKey: string; filter: AppDataFilter; withReminders: boolean };

/** What the server called its last answers, each with the copy that it gave. */
const answers = new Map<string, { name: string; copy: AppData }>();

export const forgetAnswers = (): void => answers.clear();

// One scope can be asked for as a workspace, or by its access.
const keyOf = ({ userKey, filter, withReminders }: Question): string =>
  [userKey, scopeKeyOf(filter), filter.workspaceId, withReminders].join(':');

/** The name of the last answer, as long as the copy says exactly that, and nothing waits to be sent. */
function knownName(question: Question): string | undefined {
  const { userKey, filter } = question;
  const last = answers.get(keyOf(question));
  const copy = copyOf(userKey, filter);
  const isIntact = last && copy && hasSameParts(last.copy, copy) && ledgerOf(userKey).operations.length === 0;
  return isIntact ? last.name : undefined;
}

/** The server's answer and when it was asked for; null in place of one that says the same as the copy. */
export async function ask(question: Question): Promise<{ answer: CalendarAnswer | null; at: number }> {
  const { filter, withReminders } = question;
  const read = withReminders ? api.getCalendarData : api.getAppData;
  const [at, changes, known] = [now(), getDataMutationCount(), knownName(question)];
  const answer = await read(filter, known);
  const isStillKnown = knownName(question) === known && getDataMutationCount() === changes;
  return answer || isStillKnown ? { answer, at } : { at: now(), answer: await read(filter) };
}

/** Remembers the copy that an answer gave. One over which a change was laid has no name. */
export function noteCopy(question: Question, answer: CalendarAnswer, copy: AppData): void {
  const name = answerName(answer);
  if (name) answers.set(keyOf(question), { name, copy });
  else answers.delete(keyOf(question));
}
