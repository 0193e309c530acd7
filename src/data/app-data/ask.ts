import { now } from '@/platform/clock';
import { api, type CalendarAnswer } from '../api';
import { getDataMutationCount } from '../freshness';
import { takeStartupAppData } from '../sign-in/startup-prefetch';
import { knownEtag, type Question } from './answers';
import { copyOf } from './memory';

const etagOf = (question: Question) => knownEtag(question, copyOf(question.userKey, question.filter));

/** The server's answer and when it was requested. The answer is null if the copy is up to date. */
export async function ask(question: Question): Promise<{ answer: CalendarAnswer | null; at: number }> {
  const { filter, withReminders } = question;
  const launch = withReminders ? null : await takeStartupAppData(filter);
  if (launch && (launch.answer || launch.known === etagOf(question))) return launch;
  const read = withReminders ? api.getCalendarData : api.getAppData;
  const [at, changes, known] = [now(), getDataMutationCount(), etagOf(question)];
  const answer = await read(filter, known);
  const isStillKnown = etagOf(question) === known && getDataMutationCount() === changes;
  return answer || isStillKnown ? { answer, at } : { at: now(), answer: await read(filter) };
}
