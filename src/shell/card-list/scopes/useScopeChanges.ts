import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useRequestPin } from '@/ui/project-lock';
import type { Departures } from '../departures';
import type { Selection } from '../selection';
import { sendBulk } from '../send-bulk';
import { explainTakenPlace } from '../taken-place';
import { BULK_STEPS, type ListedType, type ListTexts, type Scope } from './scopes';
import { placeKey } from './useScopedList';

type Question = {
  title: string;
  message: string;
  /** Part of the key of the button's text. */
  confirm: 'archive' | 'restore' | 'moveToTrash' | 'deleteForever';
};

type Options = {
  type: ListedType;
  texts: ListTexts;
  list: { scope: Scope; records: readonly { _id: Id }[]; departures: Departures };
  /** Changes `text`, the usual question before a bulk action. */
  bulkMessage?: (count: number, text: string) => string;
  /** Called after each change. `isDone` is false if it failed. */
  onSettled: (isDone: boolean) => unknown;
};

/** Removes cards from the shown list at once. If the change fails, they come back. */
export function useScopeChanges({ type, texts, list, bulkMessage, onSettled }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const requestPin = useRequestPin();
  const { scope, records, departures } = list;
  const keyOf = ({ _id }: { _id: Id }) => placeKey(scope, _id);

  /**
   * Hides the cards and runs `change`, which removes them. Never throws: an alert says what failed, with
   * `otherwise` as the text for errors that have none.
   */
  async function leave(
    leaving: readonly { _id: Id }[],
    change: () => Promise<unknown>,
    otherwise?: string,
  ): Promise<void> {
    let isDone = true;
    try {
      await departures.during(leaving.map(keyOf), change);
    } catch (error) {
      isDone = false;
      const { title, message } = explainTakenPlace(error, type, t) ?? {
        title: t(`${texts}.errors.actionFailed`),
        message: userErrorMessage(error, otherwise ?? t(`${texts}.errors.changesNotSaved`)),
      };
      showAlert(title, message);
    }
    await onSettled(isDone);
  }

  /**
   * Asks for the PIN before a project behind it is deleted for good. The project's notes and checklists then
   * lie in the trash without a project, where they can be read without the PIN.
   */
  const permitsRemoval = (leaving: readonly { _id: Id }[]) =>
    requestPin(type === 'project' ? leaving.map(({ _id }) => _id) : []);

  function ask({ title, message, confirm }: Question, onConfirm: () => void): void {
    const isHarmless = confirm === 'archive' || confirm === 'restore';
    showAlert(title, message, [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t(`${texts}.actions.${confirm}`),
        style: isHarmless ? 'default' : 'destructive',
        onPress: onConfirm,
      },
    ]);
  }

  /** Asks first, then takes one step of `BULK_STEPS` with all selected cards. */
  function bulk(step: 'put' | 'throwAway', selection: Selection): void {
    const { action, texts: question, confirm } = BULK_STEPS[scope][step];
    const chosen = records.filter(({ _id }) => selection.get().has(String(_id)));
    if (chosen.length === 0) return;
    const text = t(`${texts}.bulk.${question}Message`, { count: chosen.length });
    const message = bulkMessage?.(chosen.length, text) ?? text;
    ask({ title: t(`${texts}.bulk.${question}Title`), message, confirm }, async () => {
      if (action === 'deleteForever' && !(await permitsRemoval(chosen))) return;
      selection.clear();
      const items = chosen.map(({ _id }) => ({ _id, resourceType: type }));
      void leave(chosen, () => sendBulk(items, action, departures, keyOf));
    });
  }

  return { ask, leave, bulk, permitsRemoval };
}
