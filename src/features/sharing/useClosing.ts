/*
 * Decides what happens when the user closes the sheet. It closes at once unless a selection has
 * unsaved people, in which case an alert offers to discard or save them. Saving closes the sheet
 * only once it has succeeded.
 */
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import type { ShareState } from './ShareContext';
import { NotStored } from './useChosenPeople';

/** Returns the function that closes the sheet. It asks first whether to save people who were only chosen. */
export function useClosing(
  { props, setup, isSelection, people, actions }: ShareState,
  onChanged: () => void,
) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const close = () => props.onClose?.();

  const save = () =>
    actions.alone('save', async () => {
      try {
        await people.save();
      } catch (error) {
        // For `NotStored` the user has already been told, so a second alert is left out. Either
        // way the sheet stays open with the changes.
        if (!(error instanceof NotStored)) actions.tellFailure(error);
        return false;
      }
      onChanged();
      close();
      return true;
    });

  return () => {
    if (actions.isBusyNow()) return;
    if (!isSelection || !setup.keepsAssignment || !people.isChanged) return close();
    showAlert(t('resourceShare.unsaved.title'), t('resourceShare.unsaved.message'), [
      { text: t('resourceShare.unsaved.discard'), style: 'cancel', onPress: close },
      { text: t('resourceShare.unsaved.save'), onPress: () => void save() },
    ]);
  };
}
