import { useRef } from 'react';
import { api } from '@/data/api';
import { hadNoConnection, statusOf } from '@/data/connection/failure';
import { untilLeft } from '@/data/http';
import type { ChecklistItem, Id } from '@/data/records';
import { SessionEnded } from '@/data/session';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { hapticFeedback } from '@/ui/widgets';
import { useFeedback } from '../list/useFeedback';
import { beginRewording, saveItemText, type TypedText } from '../store/reword-item';

type Options = {
  /** Shows the saved item, here and in its list. */
  put: (fields: Partial<ChecklistItem>) => void;
  /** Shows a text here only. */
  show: (fields: Partial<ChecklistItem>) => void;
};

/** Saves an item's text. */
export function useTextSaving(checklistId: Id, itemId: Id, { put, show }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const feedback = useFeedback();
  const rewording = useRef<ReturnType<typeof beginRewording> | null>(null);

  /** Call when the text's field opens. */
  function begin(): void {
    rewording.current = beginRewording(checklistId, itemId, feedback);
  }

  async function send(text: string) {
    const { item } = await saveItemText(checklistId, itemId, text);
    put(item ?? { text });
    hapticFeedback.success();
  }

  /** Calls `onSaved` once the text is safe. */
  async function saveText(typed: TypedText, onSaved: () => void): Promise<void> {
    const { before, text } = typed;
    const { isSignedOut, keep } = rewording.current!;
    const fail = (failure: unknown) => alert(t('checklistItem.errors.saveFailed'), failure);

    /** Somebody else has changed the text too: the sync issues have both, or else an alert asks. */
    async function settle(theirs: string) {
      if (await keep(typed)) {
        show({ text: theirs });
        return onSaved();
      }
      alert(t('checklistItem.newerText.title'), t('checklistItem.newerText.message', { text: theirs }), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('checklistItem.save'), onPress: () => send(text).then(onSaved, fail) },
      ]);
    }

    async function save() {
      if (isSignedOut()) throw new SessionEnded();
      const { item } = await api.getChecklistItem(checklistId, itemId, { optional: true });
      const isDisputed = item && item.text !== before && item.text !== text;
      if (isDisputed) return settle(item.text);
      await send(text);
      onSaved();
    }

    try {
      // If the user leaves the app before there is an answer, the text must be stored at once.
      await untilLeft(save());
    } catch (failure) {
      const isKept = hadNoConnection(failure) || isSignedOut() || statusOf(failure) === 404;
      if (!isKept || !(await keep(typed))) return fail(failure);
      show({ text });
      onSaved();
    }
  }

  return { begin, saveText };
}
