import { currentSession, type Session } from '@/data/session';
import { createState, type State } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import { EMPTY_FORM, type RequestForm } from './request-form';

type Begun = {
  session: Session;
  form: State<RequestForm>;
  /** By the request to which each is a reply. */
  replies: State<Record<string, string>>;
};

const unsentForms = createUnsent<RequestForm>('support-request');
const unsentReplies = createUnsent<Record<string, string>>('support-replies');
const OWN = '';

let latest: Begun | null = null;

/** What the signed-in user has begun to write to support. It waits while they look elsewhere. */
export function begunWriting(): Begun {
  const session = currentSession();
  if (latest?.session === session) return latest;
  const [forms, answers] = [unsentForms(), unsentReplies()];
  const form = createState(forms.get(OWN) ?? EMPTY_FORM);
  form.subscribe(() => forms.set(OWN, form.get()));
  const replies = createState(answers.get(OWN) ?? {});
  replies.subscribe(() => answers.set(OWN, replies.get()));
  latest = { session, form, replies };
  return latest;
}
