import { currentSession, type Session } from '@/data/session';
import { createState, type State } from '@/data/state';
import { supportDelivery } from './delivery';
import { forgetAttachment } from './draft-store';
import { EMPTY_FORM, type RequestForm } from './request-form';

type Begun = {
  session: Session;
  form: State<RequestForm>;
  /** By the request to which each is a reply. */
  replies: State<Record<string, string>>;
};

let latest: Begun | null = null;

/** What the signed-in user has begun to write to support. It waits while they look elsewhere. */
export function begunWriting(): Begun {
  const session = currentSession();
  if (latest?.session === session) return latest;
  // Files of a request on its way are in its draft.
  if (!supportDelivery.get().isBusy) latest?.form.get().attachments.forEach(forgetAttachment);
  latest = { session, form: createState(EMPTY_FORM), replies: createState({}) };
  return latest;
}
