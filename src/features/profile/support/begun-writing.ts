import { perSignIn } from '@/data/session';
import { createState, type State } from '@/data/state';
import { createUnsent } from '@/data/unsent';
import { EMPTY_FORM, type RequestForm } from './request-form';

type Begun = {
  form: State<RequestForm>;
  /** By the id of the request that is answered. */
  replies: State<Record<string, string>>;
  /**
   * Call this once the form is saved as a draft. Otherwise a restart would bring the form back beside the
   * draft, and the request could be sent twice.
   */
  formIsInDraft: () => void;
};

const unsentForms = createUnsent<RequestForm>('support-request');
const unsentReplies = createUnsent<Record<string, string>>('support-replies');
const OWN = '';

const isBegun = ({ subject, description, attachments }: RequestForm): boolean =>
  subject !== '' || description !== '' || attachments.length > 0;

/** What the signed-in user has begun to write to support. It is kept while other screens are open. */
export const begunWriting = perSignIn((): Begun => {
  const [forms, answers] = [unsentForms(), unsentReplies()];
  const form = createState(forms.get(OWN) ?? EMPTY_FORM);
  let isInDraft = false;
  form.subscribe(() => {
    if (!isBegun(form.get())) {
      isInDraft = false;
      forms.delete(OWN);
    } else if (!isInDraft) forms.set(OWN, form.get());
  });
  const replies = createState(answers.get(OWN) ?? {});
  replies.subscribe(() => {
    if (Object.values(replies.get()).some(Boolean)) answers.set(OWN, replies.get());
    else answers.delete(OWN);
  });
  const formIsInDraft = () => {
    isInDraft = true;
    forms.delete(OWN);
  };
  return { form, replies, formIsInDraft };
});
